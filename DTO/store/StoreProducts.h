#pragma once

#include "utility/JSONValue.h"
#include "utility/Ptr.h"

#include <string>
#include <vector>

/// The products of the store. These objects are created from JSON texts, usually from the replies of the
/// store.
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
    /// The id of the product for in-app purchases.
    std::string inAppId;
    /// The id of the separate app that contains only this title, or an empty text.
    std::string standaloneId;
    std::string price;
    /// The name of the folder with the product's files. It is the same on the server and on the device.
    std::string bundleName;
    std::string storeUrl;
};

/// A title of the store: a book that the reader can download or buy.
struct DTOBSProduct : DTOBaseProduct {
    std::string productId;
    /// The product id of the lite version of this title, or an empty text.
    std::string liteProductId;
    std::string iconPath;
    std::string stripePath;
    std::string resourcesVersion;
    /// The lowest version of the app that can open the title. An empty text stands for any version.
    std::string minVersion;
    /// The index of the title in the store's list, or -1.
    int productIndex = -1;
    bool isFree = false;
    bool available = false;
    bool visible = false;
    /// Whether the title is bought inside the app. Otherwise it is sold at `storeUrl`.
    bool isInAppPurchase = false;
    Ptr<DTOProductDetails> details;
    /// The part of the store's reply that describes this title. It is saved on the device when the title is
    /// downloaded.
    JSONValue jsonFromStore;
    /// Whether the store's list contains the title. A downloaded title may be missing there.
    bool isListed = true;

    bool noLiteProduct() const { return liteProductId.empty(); }
};

using BSProducts = std::vector<Ptr<DTOBSProduct>>;

/// A pack: several titles that are sold together.
struct DTOPackProduct : DTOBaseProduct {
    std::string packId;
    BSProducts products;
};

struct DTOSubscriptionProduct : DTOBaseProduct {
    std::string subscriptionId;
    std::string monthsNumber;
    std::string languageTemplate; ///< not used
    std::string enabled;          ///< "true" or "1" if the store offers the subscription
};

/// The titles that an advertising campaign of the store recommends.
struct DTOCampaignDetails : kiv::util::IPtr {
    std::string mainProductId;
    std::vector<std::string> productIds;
    bool shuffle = false;
};

struct DTOProductCampaign : kiv::util::IPtr {
    std::string firstText;  ///< not used
    std::string secondText; ///< not used
    Ptr<DTOCampaignDetails> details;
};

} // namespace pagemoor
