/*
 * Reads and writes the lasting state of the app in the preferences of the Java side. The methods
 * here keep no copies, so each getter sees what was stored last. Single values have fixed keys,
 * lists of ids are packed into one text under such a key, and values that differ from title to
 * title lie in named maps. Variables and cached responses share the key space with the fixed keys.
 * `belongsToStore` and `cachePrefix` keep them apart.
 */
#include "services/preferences/UserPreferencesController.h"

#include "platform/android/jni/PreferencesJni.h"
#include "platform/android/jni/UtilJni.h"
#include "utility/CharEncode.h"
#include "utility/PMStringUtil.h"

#include <algorithm>

namespace pagemoor {
namespace {

using Ids = UserPreferencesController::Ids;

// A key that is added here must also be added to `belongsToStore`. Otherwise a variable with the
// same name could read and overwrite the value.
constexpr const char* emailKey = "email-user";
constexpr const char* lockKey = "parents-lock";
constexpr const char* restoredKey = "first_sync";
constexpr const char* downloadedKey = "downloaded-products";
constexpr const char* packKey = "pack-products";
constexpr const char* scrollKey = "scroll-products";
constexpr const char* loggedUserKey = "logged-user-products";
constexpr const char* purchasedKey = "purchased-products";
constexpr const char* activeItemKey = "active-item";
constexpr const char* badgesKey = "products-with-badges";
constexpr std::string_view versionPrefix = "valid-version-";
constexpr std::string_view cachePrefix = "Bookshelf_";

// These are names of maps, not keys. Inside each map, the key is the id of a title.
constexpr const char* recordMap = "downloaded-records";
constexpr const char* badgesMap = "badges-for-app-";
constexpr const char* appVersionMap = "bs-std-version";
constexpr const char* resourceVersionMap = "resource-version";
constexpr const char* updateMap = "product-has-update";

// Returns whether a name is reserved, so that it cannot be used for a variable. Besides the fixed
// keys, this applies to every name that starts with one of the two prefixes, for example
// `Bookshelf_x`.
bool belongsToStore(const std::string& key) {
    constexpr std::string_view keys[] = {emailKey,  lockKey,       restoredKey,  downloadedKey, packKey,
                                         scrollKey, loggedUserKey, purchasedKey, activeItemKey, badgesKey};
    return std::find(std::begin(keys), std::end(keys), key) != std::end(keys) ||
           key.starts_with(versionPrefix) || key.starts_with(cachePrefix);
}

// The key contains the version of the app, for example `valid-version-2.1` for version 2.1. Each
// version therefore has its own flag, and an invalid version does not affect the next one.
std::string versionKey() { return std::string(versionPrefix) + getVersionStringJni(); }
std::string cacheKey(const std::string& key) { return std::string(cachePrefix) + key; }

Ids getList(const char* key) {
    return UserPreferencesController::deserializeList(getStringForKeyJNI(key, ""));
}
void storeList(const char* key, const Ids& ids) {
    setStringForKeyJNI(key, UserPreferencesController::serializeList(ids));
}
bool contains(const Ids& ids, const std::string& id) {
    return std::find(ids.begin(), ids.end(), id) != ids.end();
}
// Keeps the ids unique and in the order in which they were added. If the id is already known,
// nothing is written.
void addToList(const char* key, const std::string& id) {
    Ids ids = getList(key);
    if (contains(ids, id)) return;
    ids.push_back(id);
    storeList(key, ids);
}

} // namespace

UserPreferencesController& UserPreferencesController::sharedController() {
    static UserPreferencesController controller;
    return controller;
}

// Puts a semicolon after each id, so `a` and `b` become `a;b;`, and an empty list becomes an empty
// text. An id must not contain a semicolon, because `deserializeList` would split it in two.
std::string UserPreferencesController::serializeList(const Ids& ids) {
    std::string text;
    for (auto& id : ids) text += id + ';';
    return text;
}
Ids UserPreferencesController::deserializeList(const std::string& text) {
    return PMStringUtil::Split(text, ';');
}

std::string UserPreferencesController::getUserEmail() const { return getStringForKeyJNI(emailKey, ""); }
void UserPreferencesController::storeUserEmail(const std::string& email) {
    setStringForKeyJNI(emailKey, email);
}
bool UserPreferencesController::isLocked() const { return getBoolForKeyJNI(lockKey, false); }
void UserPreferencesController::setLock(bool locked) { setBoolForKeyJNI(lockKey, locked); }
bool UserPreferencesController::hasAlreadyRestored() const { return getBoolForKeyJNI(restoredKey, false); }
// The flag is only ever set here. No method in this class sets it back to false.
void UserPreferencesController::setFirstRestore() { setBoolForKeyJNI(restoredKey, true); }

Ids UserPreferencesController::getDownloadedProducts() const { return getList(downloadedKey); }
bool UserPreferencesController::alreadyDownloadedItem(const std::string& id) const {
    return contains(getDownloadedProducts(), id);
}
void UserPreferencesController::saveToDownloadedItems(const std::string& id) { addToList(downloadedKey, id); }
// Removes only the id from the list. The record, the versions and the badges of the title remain
// in their maps.
void UserPreferencesController::removeDownloadedProduct(const std::string& id) {
    Ids ids = getDownloadedProducts();
    std::erase(ids, id);
    storeList(downloadedKey, ids);
}

std::string UserPreferencesController::getDownloadedRecord(const std::string& id) const {
    return getStringFromMapJNI(recordMap, id, "");
}
void UserPreferencesController::saveDownloadedRecord(const std::string& id, const std::string& record) {
    saveStringToMapJNI(recordMap, id, record);
}

Ids UserPreferencesController::getPurchasedProducts() const { return getList(purchasedKey); }
// A title that is already in the list of the logged user is not added. It then depends on that
// list alone: after `clearLoggedUserPurchasedList`, `hasBought` returns false for it, unless it
// was added here earlier.
void UserPreferencesController::saveToPurchasedProductsList(const std::string& id) {
    if (!contains(getLoggedUserProducts(), id)) addToList(purchasedKey, id);
}

bool UserPreferencesController::hasBought(const std::string& id) const {
    return contains(getPurchasedProducts(), id) || contains(getLoggedUserProducts(), id);
}

Ids UserPreferencesController::getLoggedUserProducts() const { return getList(loggedUserKey); }
void UserPreferencesController::saveToLoggedUserProductsList(const std::string& id) {
    addToList(loggedUserKey, id);
}
// Leaves the list under `purchasedKey` untouched, so the titles in it still count as bought.
void UserPreferencesController::clearLoggedUserPurchasedList() { storeList(loggedUserKey, {}); }

Ids UserPreferencesController::getPackProducts() const { return getList(packKey); }
// Replaces the whole list and stores the ids as they are, whereas `addToPackProducts` skips an id
// that is already there.
void UserPreferencesController::setPackProducts(const Ids& ids) { storeList(packKey, ids); }
void UserPreferencesController::addToPackProducts(const std::string& id) { addToList(packKey, id); }
void UserPreferencesController::clearPackProductsList() { storeList(packKey, {}); }

Ids UserPreferencesController::getScrollProducts() const { return getList(scrollKey); }
void UserPreferencesController::addToScrollProducts(const std::string& id) { addToList(scrollKey, id); }
void UserPreferencesController::clearScrollProductsList() { storeList(scrollKey, {}); }

std::string UserPreferencesController::getIdOfActiveItem() const {
    return getStringForKeyJNI(activeItemKey, "");
}
void UserPreferencesController::saveIdOfActiveItem(const std::string& id) {
    setStringForKeyJNI(activeItemKey, id);
}

// A title without a saved version is treated as version 1.0.2, so callers cannot tell the two
// cases apart.
std::string UserPreferencesController::getBSVersionFromInstalledApp(const std::string& productId) const {
    return getStringFromMapJNI(appVersionMap, productId, "1.0.2");
}
void UserPreferencesController::saveBSVersionFromInstalledApp(const std::string& productId,
                                                              const std::string& version) {
    saveStringToMapJNI(appVersionMap, productId, version);
}
// The result is -1 if no version was saved, which keeps this case distinct from a saved version 0.
int UserPreferencesController::getResourceVersion(const std::string& productId) const {
    return getIntFromMapJNI(resourceVersionMap, productId, -1);
}
void UserPreferencesController::saveResourceVersion(const std::string& productId, int version) {
    saveIntToMapJNI(resourceVersionMap, productId, version);
}
bool UserPreferencesController::getProductHasUpdate(const std::string& productId) const {
    return getBoolFromMapJNI(updateMap, productId, false);
}
void UserPreferencesController::saveProductHasUpdate(const std::string& productId, bool hasUpdate) {
    saveBoolToMapJNI(updateMap, productId, hasUpdate);
}
Ids UserPreferencesController::getProductsWithBadges() const { return getList(badgesKey); }
void UserPreferencesController::addToProductsWithBadges(const std::string& productId) {
    addToList(badgesKey, productId);
}
int UserPreferencesController::getBadgesForApp(const std::string& productId) const {
    return getIntFromMapJNI(badgesMap, productId, 0);
}
// Adds `change`, which may be negative, but never stores less than 0. With 2 badges and a change
// of -5, the result is 0, and a later change of 1 gives 1.
void UserPreferencesController::changeBadgesForApp(const std::string& productId, int change) {
    saveIntToMapJNI(badgesMap, productId, std::max(0, getBadgesForApp(productId) + change));
}

// A version counts as valid until `invalidateCurrentVersion` has been called while it was
// installed.
bool UserPreferencesController::isCurrentVersionValid() const { return getBoolForKeyJNI(versionKey(), true); }
void UserPreferencesController::invalidateCurrentVersion() { setBoolForKeyJNI(versionKey(), false); }

// A reserved name gives an empty text, just like a variable that was never set. Values such as the
// email address therefore cannot be read as variables.
std::string UserPreferencesController::getVariableValue(const std::string& name) const {
    if (belongsToStore(name)) return {};
    // Older versions of the app stored special characters as references, for example "&#8212;".
    return kiv::util::CharEncode::decodeBookText(getStringForKeyJNI(name, ""));
}
// A reserved name is ignored without a message. The value is stored unchanged but decoded when it
// is read, so a text that looks like a reference comes back as the character.
void UserPreferencesController::setVariableValue(const std::string& name, const std::string& value) {
    if (!belongsToStore(name)) setStringForKeyJNI(name, value);
}

// An empty text means that nothing is cached, or that an empty response was saved. The prefix
// prevents a cached key such as `active-item` from overwriting the setting of that name.
std::string UserPreferencesController::getFromCache(const std::string& key) const {
    return getStringForKeyJNI(cacheKey(key), "");
}
void UserPreferencesController::cacheResponse(const std::string& key, const std::string& text) {
    setStringForKeyJNI(cacheKey(key), text);
}

} // namespace pagemoor
