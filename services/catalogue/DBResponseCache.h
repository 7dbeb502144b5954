#pragma once

#include <string>

namespace pagemoor {

/// Saves replies of the store as texts. The app uses them until the server responds, and while there
/// is no connection.
class DBResponseCache {
public:
    static std::string getFromCache(const std::string& key);
    static void cacheResponse(const std::string& text, const std::string& key);
    /// Returns the first object in a cached list whose field `member` has the value `value`. Returns an empty
    /// text if there is none.
    static std::string getFromCache(const std::string& key, const std::string& member,
                                    const std::string& value);
    /// Adds an object to a cached list. If the list contains an object with the same value in the field
    /// `member`, that object is replaced.
    static void cacheResponse(const std::string& object, const std::string& key, const std::string& member);

    // --- The catalogue. There is one list for each country and language.
    static std::string getListKey();
    static std::string getSingleProductListJSON() { return getFromCache(getListKey()); }
    static void cacheSingleProductListJSON(const std::string& list);
    static std::string getSingleProductJSONById(const std::string& productId) {
        return getFromCache(getListKey(), "productId", productId);
    }
    static std::string getSingleProductJSONByInAppId(const std::string& inAppId) {
        return getFromCache(getListKey(), "inAppId", inAppId);
    }

    // --- One product or pack
    /// Saves a product in a separate list. The app does not use this list.
    static void cacheSingleProductJSON(const std::string& product) {
        cacheResponse(product, "productDetails", "productId");
    }
    static std::string getProductDetailsJSON(const std::string& productId, const std::string& language);
    static void cacheProductDetailsJSON(const std::string& details, const std::string& language);
    static std::string getPackJSON(const std::string& inAppId);
    static void cachePackJSON(const std::string& pack, const std::string& inAppId);
    static std::string getProductResourceVersionJSONById(const std::string& productId);
    static void cacheProductResourceVersionJSON(const std::string& version, const std::string& productId);
};

} // namespace pagemoor
