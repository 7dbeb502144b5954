#pragma once

#include "DTO/store/DTOBannerFromDB.h"
#include "DTO/store/StoreProducts.h"
#include "platform/android/jni/DatabaseJni.h"
#include "services/shared/RunningBook.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

/// What a store may know beside its catalogue: banners, campaigns, subscriptions, what titles offer, and
/// which of them have badges. This one knows nothing of that, and whoever asks it shows nothing.
class DBInterface {
public:
    static const DBInterface& sharedInstance() { return installed ? *installed : nothing(); }
    /// For a store that has some of it. It must live until another takes its place; null for none.
    static void install(const DBInterface* database) { installed = database; }
    virtual ~DBInterface() = default;

    // --- Products. Null or empty for what is not known.
    virtual BSProducts getSingleProductList(const std::string& /*language*/) const { return {}; }
    virtual std::vector<Ptr<DTOSubscriptionProduct>> getSubscriptionProductList() const { return {}; }
    virtual Ptr<DTOBSProduct> getProductByProductId(const std::string& /*productId*/,
                                                    const std::string& /*language*/) const {
        return nullptr;
    }
    virtual Ptr<DTOProductDetails> getProductDetails(const std::string& /*productId*/,
                                                     const std::string& /*language*/) const {
        return nullptr;
    }
    /// Below the writable folder.
    virtual std::string getResourcesFolder(const std::string& /*productId*/) const { return {}; }
    /// Pictures of what a title offers.
    virtual std::vector<std::string> getAppFeatures(const std::string& /*productId*/,
                                                    const std::string& /*language*/) const {
        return {};
    }

    // --- Advertisements
    virtual std::vector<Ptr<DTOProductCampaign>> getCampaignList() const { return {}; }
    virtual std::vector<Ptr<DTOBannerFromDB>> getBannerList(const std::string& /*language*/) const {
        return {};
    }

    // --- For whoever reads such a store's own tables
    static std::string getCurrentProductId() { return RunningBook::shared().getProductId(); }
    static std::string getLocalizedTableName(const std::string& table, const std::string& language) {
        return table + '-' + language;
    }
    static std::string getStringFromDict(const JsonObject& entry, const std::string& key) {
        return getJsonObjectStringJNI(entry, key, "");
    }
    static std::string getVersionValue(const JsonObject& entry) {
        return getStringFromDict(entry, "version");
    }
    static bool getBoolFromDict(const JsonObject& entry, const std::string& key) {
        return PMStringUtil::ToLowerCase(getStringFromDict(entry, key)) == "true";
    }

private:
    static const DBInterface& nothing() {
        static const DBInterface database;
        return database;
    }
    inline static const DBInterface* installed = nullptr;
};

} // namespace pagemoor
