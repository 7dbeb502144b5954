/*
 * Keeps replies of the store as JSON texts in the user preferences, either one text under its own
 * key or several objects in a list under a shared key. Lists are parsed again for each lookup and
 * change, and nothing is held in memory here. The catalogue that `DBResponseManager` builds comes
 * from one of these texts, so storing a new list also discards that catalogue.
 */
#include "services/catalogue/DBResponseCache.h"

#include "platform/android/PlatformSpecifics.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/preferences/UserPreferencesController.h"
#include "services/shared/RunningBook.h"
#include "utility/JSONValue.h"

namespace pagemoor {

std::string DBResponseCache::getFromCache(const std::string& key) { return preferences().getFromCache(key); }
void DBResponseCache::cacheResponse(const std::string& text, const std::string& key) {
    preferences().cacheResponse(key, text);
}

std::string DBResponseCache::getFromCache(const std::string& key, const std::string& member,
                                          const std::string& value) {
    for (const auto& object : JSONValue::parse(getFromCache(key)).getItems())
        if (object[member].getText() == value) return object.getText();
    return {};
}

void DBResponseCache::cacheResponse(const std::string& object, const std::string& key,
                                    const std::string& member) {
    // The new object replaces its predecessor and moves to the end: storing a new A in [A,B] gives
    // [B,A]. Since it is added last, each older object can be followed by a comma, and an empty
    // cache gives a list with one object.
    const std::string value = JSONValue::parse(object)[member].getText();
    std::string list = "[";
    for (const auto& other : JSONValue::parse(getFromCache(key)).getItems())
        if (other[member].getText() != value) list += other.getText() + ',';
    cacheResponse(list + object + ']', key);
}

std::string DBResponseCache::getListKey() {
    return "singleProducts_" + PlatformSpecifics::getCurrentLocation() + '_' +
           RunningBook::shared().getLanguage();
}
void DBResponseCache::cacheSingleProductListJSON(const std::string& list) {
    // The text must be saved first, because the next access to the catalogue rebuilds it from this
    // text.
    cacheResponse(list, getListKey());
    DBResponseManager::clearCatalogue();
}

std::string DBResponseCache::getProductDetailsJSON(const std::string& productId,
                                                   const std::string& language) {
    return getFromCache("productDetails_" + language, "productId", productId);
}
void DBResponseCache::cacheProductDetailsJSON(const std::string& details, const std::string& language) {
    cacheResponse(details, "productDetails_" + language, "productId");
}

std::string DBResponseCache::getPackJSON(const std::string& inAppId) {
    return getFromCache("pack_" + inAppId);
}
void DBResponseCache::cachePackJSON(const std::string& pack, const std::string& inAppId) {
    cacheResponse(pack, "pack_" + inAppId);
}
std::string DBResponseCache::getProductResourceVersionJSONById(const std::string& productId) {
    return getFromCache("resourceVersion_" + productId);
}
void DBResponseCache::cacheProductResourceVersionJSON(const std::string& version,
                                                      const std::string& productId) {
    cacheResponse(version, "resourceVersion_" + productId);
}

} // namespace pagemoor
