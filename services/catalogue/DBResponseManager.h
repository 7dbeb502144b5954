#pragma once

#include "DTO/store/StoreProducts.h"

namespace pagemoor {

/// The catalogue of the store. This class reads the replies of the store's servers, and reports them to
/// `PMRequestListener`. It also finds titles in the last list that was received. Each new list contains new
/// objects, so callers may keep objects of an old list.
class DBResponseManager {
public:
    // --- Replies. Replies of the server are cached, so that the next start can use them immediately.
    static void parseSingleProductListResponse(const std::string& text, bool fromServer);
    /// Reads the list of titles for an `OfflineBookshelf`. This list is a file of the book, so it is not
    /// cached, and listeners are not notified. `file` is the name of the list in error messages.
    static BSProducts getSingleProductListFromResponse(const std::string& reply, const std::string& file);
    static void parseProductDetails(const std::string& text, bool notifyListeners, bool fromServer);
    static void parsePackResponse(const std::string& text, bool notifyListeners, bool fromServer);
    /// Does the same as `parsePackResponse`, but emits other events (`onPackRequestForRestoreSuccess`).
    static void parsePackResponseForRestore(const std::string& text, bool notifyListeners, bool fromServer);
    static void parsePackFromCache(const std::string& text);
    static void parseProductResourceVersionResponse(const std::string& text);
    /// Creates a reply in the format of the server. `content` is a text from the cache. `isList` tells
    /// whether it is a list of titles.
    static std::string getSuccessResponse(const std::string& content, bool isList);
    static std::string getFailureResponse() { return R"({"success":false})"; }

    // --- The last known list. The functions return null for unknown products.
    /// Returns whether the last request for the list was successful. Returns false if there was no request in
    /// this run.
    static bool wasLastListRequestSuccessful();
    static BSProducts getSingleProductListFromCache();
    /// Returns the titles that the store currently offers.
    static BSProducts getAvailableProducts();
    static Ptr<DTOBSProduct> getSingleProductFromCacheByProductId(const std::string& id);
    static Ptr<DTOBSProduct> getSingleProductFromCacheByInAppId(const std::string& id);
    static Ptr<DTOPackProduct> getPackProductFromCacheByInAppId(const std::string& id);
    /// Returns a title or a pack.
    static Ptr<DTOBaseProduct> getProductFromCacheByInAppId(const std::string& id);
    /// Must be called when the list of downloaded titles has changed. The catalogue is then read again.
    static void clearCatalogue();

    static BSProducts excludeNonAvailableProducts(BSProducts products);
    /// Removes hidden titles, and titles without an id, a folder or an icon.
    static BSProducts excludeProductsWithoutMandatoryFields(BSProducts products);

    // --- Versions of a title, by its product id
    /// Returns whether the store has a newer version of an installed title.
    static bool isOutdated(const std::string& productId);
    /// Returns the same value as `isOutdated`. If the new version of the title needs a newer version of the
    /// app, sets `needsNewApp` to true. If this version of the app can open the new version of the title,
    /// saves in the preferences that an update is available.
    static bool hasProductUpdates(const std::string& productId, bool& needsNewApp);
    /// Returns whether the version of the app is at least `lowestVersion`. "1.10" is higher than "1.9". If
    /// `lowestVersion` is empty, every version is accepted.
    static bool isCurrentVersionAppOkForDownload(const std::string& lowestVersion);

    /// Shows an error message that depends on whether the device is online.
    static void onErrorContactingServer();
};

} // namespace pagemoor
