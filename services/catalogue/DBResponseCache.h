#pragma once

#include <string>

namespace pagemoor {

/// Replies of the store, kept as texts for the next start and for times without a connection.
class DBResponseCache {
public:
    static std::string getFromCache(const std::string& key);
    static void cacheResponse(const std::string& text, const std::string& key);
    /// The first object of a list in which a member has that value; "" without one.
    static std::string getFromCache(const std::string& key, const std::string& member,
                                    const std::string& value);
    /// Puts an object into a list, in the place of the one with the same member.
    static void cacheResponse(const std::string& object, const std::string& key, const std::string& member);

    // --- The catalogue, apart for each country and language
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
    /// Apart from the catalogue.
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
