#pragma once

#include "DTO/store/DTOBannerFromDB.h"
#include "DTO/store/StoreProducts.h"
#include "platform/android/jni/DatabaseJni.h"
#include "services/shared/RunningBook.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

/// A database with additional information about the titles of a store: banners, campaigns, subscriptions,
/// features and badges. The functions of this base class return no data. They are used if the store has no
/// database.
class DBInterface {
public:
    static const DBInterface& sharedInstance() {
        return sharedDatabase ? *sharedDatabase : getEmptyDatabase();
    }
    /// Sets the database of a store, or removes it if `database` is null. The object must exist until it is
    /// replaced.
    static void setSharedInstance(const DBInterface* database) { sharedDatabase = database; }
    virtual ~DBInterface() = default;

    // --- Products. Unknown values are null or empty.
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
    /// Returns the folder that contains the files of a title. The path is relative to the writable folder.
    virtual std::string getResourcesFolder(const std::string& /*productId*/) const { return {}; }
    /// Returns the paths of images that show the features of a title.
    virtual std::vector<std::string> getAppFeatures(const std::string& /*productId*/,
                                                    const std::string& /*language*/) const {
        return {};
    }

    // --- Advertisements
    virtual std::vector<Ptr<DTOProductCampaign>> getCampaignList() const { return {}; }
    virtual std::vector<Ptr<DTOBannerFromDB>> getBannerList(const std::string& /*language*/) const {
        return {};
    }

    // --- Functions for derived classes that read the tables of a store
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
    static const DBInterface& getEmptyDatabase() {
        static const DBInterface database;
        return database;
    }
    inline static const DBInterface* sharedDatabase = nullptr;
};

} // namespace pagemoor
