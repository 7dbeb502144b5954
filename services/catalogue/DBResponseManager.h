#pragma once

#include "DTO/store/StoreProducts.h"

namespace pagemoor {

/// The catalogue of the store: reads the replies of its services, tells the listeners of them, and answers
/// what the last known list says of a title. Records are shared: whoever got one may keep it, and a later
/// list brings others.
class DBResponseManager {
public:
    // --- Replies. What comes from the server is kept, so that the next start shows it at once.
    static void parseSingleProductListResponse(const std::string& reply, bool fromServer);
    /// Of a list that is not the store's, but the app's own: nothing is kept of it, and nobody told.
    static BSProducts getSingleProductListFromResponse(const std::string& reply, const std::string& file);
    static void parseProductDetails(const std::string& reply, bool tellListeners, bool fromServer);
    static void parsePackResponse(const std::string& reply, bool tellListeners, bool fromServer);
    static void parsePackResponseForRestore(const std::string& reply, bool tellListeners, bool fromServer);
    static void parsePackFromCache(const std::string& pack);
    static void parseProductResourceVersionResponse(const std::string& reply);
    /// A reply as the server would send it, around what is known already.
    static std::string getSuccessResponse(const std::string& content, bool isList);
    static std::string getFailureResponse() { return R"({"success":false})"; }

    // --- The last known list; null for what it does not have
    /// Whether it is what the store answered last, in this run.
    static bool isListUpToDate();
    static BSProducts getSingleProductListFromCache();
    /// Those of the list that can be shown, sold and had by now.
    static BSProducts getAvailableProducts();
    static Ptr<DTOBSProduct> getSingleProductFromCacheByProductId(const std::string& id);
    static Ptr<DTOBSProduct> getSingleProductFromCacheByInAppId(const std::string& id);
    static Ptr<DTOPackProduct> getPackProductFromCacheByInAppId(const std::string& id);
    /// A title, else a pack.
    static Ptr<DTOBaseProduct> getProductFromCacheByInAppId(const std::string& id);
    /// The preferences are no longer those that were read: reads the list again when it is asked for.
    static void forgetProducts();

    static BSProducts excludeNonAvailableProducts(BSProducts products);
    /// Leaves what can be shown and sold.
    static BSProducts excludeProductsWithoutMandatoryFields(BSProducts products);

    // --- Versions of a title, by its product id
    /// Whether there is a later version than the installed one.
    static bool isOutdated(const std::string& productId);
    /// The same, and remembers it. A version that needs a later app is not for now.
    static bool hasProductUpdates(const std::string& productId, bool& needsNewApp);
    /// "1.10" is later than "1.9"; every app is good for "".
    static bool isCurrentVersionAppOkForDownload(const std::string& lowestVersion);

    /// Tells the reader whether it is the connection or the server.
    static void onErrorContactingServer();
};

} // namespace pagemoor
