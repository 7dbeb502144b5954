#pragma once

#include "utility/JSONValue.h"
#include "utility/Ptr.h"

#include <string>
#include <vector>

/// What the store offers. These records come from its replies and stand in no book file.
namespace pagemoor {

using kiv::util::Ptr;

struct DTOProductDetails : kiv::util::IPtr {
    std::string productId;
    std::string description;
    std::string screenshotsFolder;
    std::string title;
    std::string subhead;
    std::string language;
};

struct DTOBaseProduct : kiv::util::IPtr {
    /// The id under which the product is bought.
    std::string inAppId;
    /// The id of the same title sold as an app of its own; empty when there is none.
    std::string standaloneId;
    std::string price;
    /// The folder of the product's files, on the server as on the device.
    std::string bundleName;
    std::string storeUrl;
};

/// A title.
struct DTOBSProduct : DTOBaseProduct {
    std::string productId;
    /// The product id of the title's lite version; empty when there is none.
    std::string liteProductId;
    std::string iconPath;
    std::string stripePath;
    std::string resourcesVersion;
    /// The lowest version of the app that can play the title; empty for any.
    std::string minVersion;
    /// The place in the store's order, or -1.
    int productIndex = -1;
    bool isFree = false;
    bool available = false;
    bool visible = false;
    /// Bought here, or else at `storeUrl`.
    bool isInAppPurchase = false;
    Ptr<DTOProductDetails> details;
    /// What the store said of it. A title that is on the device is kept with it.
    JSONValue source;
    /// False for one that the store no longer has, or not here.
    bool isListed = true;

    bool noLiteProduct() const { return liteProductId.empty(); }
};

using BSProducts = std::vector<Ptr<DTOBSProduct>>;

/// Several titles sold as one.
struct DTOPackProduct : DTOBaseProduct {
    std::string packId;
    BSProducts products;
};

struct DTOSubscriptionProduct : DTOBaseProduct {
    std::string subscriptionId;
    std::string monthsNumber;
    /// "{LANGUAGE}" in it stands for the current language.
    std::string languageTemplate;
    std::string enabled;
};

/// An advertisement for other titles.
struct DTOCampaignDetails : kiv::util::IPtr {
    std::string mainProductId;
    std::vector<std::string> productIds;
    bool shuffle = false;
};

struct DTOProductCampaign : kiv::util::IPtr {
    std::string firstText;
    std::string secondText;
    Ptr<DTOCampaignDetails> details;
};

} // namespace pagemoor
