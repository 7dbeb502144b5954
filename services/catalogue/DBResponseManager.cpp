/*
 * Turns JSON replies into products, packs and details, passes them to the listeners of
 * `PMRequestController`, and answers questions about the last known list. Valid replies from the
 * server are also saved through `DBResponseCache`. At the centre is one catalogue in memory, which
 * merges the store's list with the downloaded titles. It is built on first use, after a change of
 * country or language, and after `clearCatalogue`. Lookups, packs and update checks read it. The
 * flag `isUpToDate` must be set before a catalogue is built from a new list, since the constructor
 * depends on it.
 */
#include "services/catalogue/DBResponseManager.h"

#include "DTO/book/ErrorContext.h"
#include "engine/system/Files.h"
#include "services/catalogue/DBResponseCache.h"
#include "services/catalogue/PMRequestController.h"
#include "services/catalogue/TitlePaths.h"
#include "services/catalogue/WSProductInterface.h"
#include "services/preferences/UserPreferencesController.h"
#include "services/shared/NetworkStatusInterface.h"
#include "services/shared/PMResourceManager.h"
#include "services/shared/RunningBook.h"
#include "utility/CharEncode.h"
#include "utility/JSONValue.h"
#include "utility/Numbers.h"
#include "utility/PMStringUtil.h"

#include <unordered_map>
#include <unordered_set>

namespace pagemoor {

using kiv::util::CharEncode;
using kiv::util::make;
using kiv::util::toInt;
using kiv::util::log::Log;

namespace {

/// The structure that all replies of the server have in common.
struct Reply {
    bool success;
    JSONValue content;
    std::string message;

    explicit Reply(const std::string& text) {
        auto reply = JSONValue::parse(text);
        success = reply["success"].isTrue();
        content = reply["content"];
        // The content may also arrive as a text that itself contains JSON. It is then parsed a
        // second time, so that callers can read its fields in the same way in both cases.
        if (content.isString()) content = JSONValue::parse(content.getText());
        message = reply["message"].getText();
    }
};

bool isFreePrice(const std::string& price) { return kiv::util::toDouble(price) < 0.001; }

Ptr<DTOBSProduct> readProduct(const JSONValue& json, const std::string& deviceFolder) {
    auto product = make<DTOBSProduct>();
    product->productId = json["productId"].getText();
    product->inAppId = json["inAppId"].getText();
    product->liteProductId = json["liteProductId"].getText();
    if (auto index = json["productIndex"]) product->productIndex = index.getInt();
    product->price = json["price"].getText();
    product->isFree = isFreePrice(product->price);
    product->bundleName = json["bundleName"].getText();
    product->storeUrl = json["storeUrl"].getText();
    product->standaloneId = json["standaloneId"].getText();
    product->minVersion = json["minVersion"].getText();
    product->resourcesVersion = json["resourcesVersion"].getText();
    product->available = json["available"].isTrue();
    product->visible = json["visible"].isTrue();
    product->isInAppPurchase = json["isInAppPurchase"].isTrue();
    // Keeps the whole entry, because `addDownloaded` saves its text as the description of a
    // downloaded title and later reads that text with this same function.
    product->jsonFromStore = json;
    TitlePaths paths(product->bundleName);
    product->iconPath = paths.getIconPath(product->resourcesVersion, deviceFolder);
    product->stripePath = paths.getStripe(product->resourcesVersion);
    return product;
}

BSProducts readProducts(const JSONValue& list) {
    BSProducts products;
    std::unordered_set<std::string> ids;
    const std::string deviceFolder = TitlePaths::getDeviceIconFolder();
    for (const auto& json : list.getItems()) {
        auto product = readProduct(json, deviceFolder);
        // If two products have the same id, only the first product is used.
        if (product->inAppId.empty() || ids.insert(product->inAppId).second) products.push_back(product);
    }
    return products;
}

/// Reports mistakes in a list of titles, for example a missing value that makes a title invisible.
void reportListMistakes(const JSONValue& list, const std::string& file) {
    ErrorContext place(file);
    if (!list.isArray())
        Log::WriteError(
            "The titles cannot be read, because the file is missing or is not a JSON list. Write all "
            "titles between [ and ], with commas between them");
    std::unordered_set<std::string> ids, productIds;
    for (const auto& title : list.getItems()) {
        const std::string id = title["inAppId"].getText(), version = title["resourcesVersion"].getText();
        const std::string productId = title["productId"].getText();
        for (const char* key : {"productId", "inAppId", "bundleName"})
            if (title[key].getText().empty())
                Log::WriteError("The title \"" + id + "\" is not shown in the store, because it has no \"" +
                                key + '"');
        const JSONValue visible = title["visible"], available = title["available"];
        if (!visible)
            Log::WriteError(
                "New readers do not see the title \"" + id +
                "\", because it has no \"visible\". Enter \"visible\": true, or enter false to hide "
                "the title");
        if (!available && (!visible || visible.isTrue()))
            Log::WriteError(
                "New readers cannot get the title \"" + id +
                "\", because it has no \"available\". Enter \"available\": true, or enter false to "
                "only announce the title");
        // The insertions happen inside the conditions. A title with a repeated "inAppId" stops at
        // the first branch, so its "productId" is neither checked nor remembered, and a copied
        // entry gives one message here instead of two.
        if (!id.empty() && !ids.insert(id).second)
            Log::WriteError("Two titles have the \"inAppId\" \"" + id +
                            "\". The store only shows the first title");
        else if (!productId.empty() && !productIds.insert(productId).second)
            Log::WriteError(
                "The title \"" + id + "\" has the same \"productId\" as another title: \"" + productId +
                "\". The store therefore confuses the descriptions and the updates of the two titles");
        if (title["isInAppPurchase"] && !title["isInAppPurchase"].isTrue() &&
            !isFreePrice(title["price"].getText()) && title["storeUrl"].getText().empty())
            Log::WriteError("Readers cannot buy the title \"" + id +
                            "\", because it is a separate app without a \"storeUrl\". Enter the web address "
                            "of the app in \"storeUrl\"");
        // An empty version passes, because `find_first_not_of` finds nothing in an empty text. The
        // same holds for the price below, while an empty "resourcesVersion" is reported.
        if (const std::string lowest = title["minVersion"].getText();
            lowest.find_first_not_of("0123456789.") != lowest.npos)
            Log::WriteError("The title \"" + id + "\" has the invalid \"minVersion\" \"" + lowest +
                            "\". Enter a version such as 1.10");
        if (const std::string price = title["price"].getText();
            price.find_first_not_of("0123456789.") != price.npos)
            Log::WriteError("The title \"" + id + "\" has the invalid \"price\" \"" + price +
                            "\". Enter a number such as 1.99");
        if (version.empty() || version == "0" || version.find_first_not_of("0123456789") != version.npos)
            Log::WriteError("The title \"" + id + "\" has the invalid \"resourcesVersion\" \"" + version +
                            "\". Enter a whole number from 1 on, otherwise readers get no new editions");
    }
}

/// Whether the last request for the list of titles was successful.
bool isUpToDate = false;

/// The last known list of the store, together with all downloaded titles. Downloaded titles are included even
/// if the store does not offer them any more. The list is cached, because pages request it very often.
class Catalogue {
public:
    explicit Catalogue(BSProducts all) : products(std::move(all)), key(DBResponseCache::getListKey()) {
        // `emplace` keeps the first entry for an id, so if two titles share a product id, lookups
        // lead to the first one. The downloaded titles come last, because `addDownloaded` searches
        // both indexes and changes them.
        for (const auto& product : products) {
            byProductId.emplace(product->productId, product);
            byInAppId.emplace(product->inAppId, product);
        }
        for (const auto& id : preferences().getDownloadedProducts()) addDownloaded(id);
    }
    /// Returns whether the list belongs to the current language of the reader. Each language has its own
    /// list.
    bool isCurrent() const { return key == DBResponseCache::getListKey(); }

    using Index = std::unordered_map<std::string, Ptr<DTOBSProduct>>;
    // Titles without an id all share the empty key in an index, so a search for an empty id
    // returns null instead of one of them.
    static Ptr<DTOBSProduct> find(const Index& index, const std::string& id) {
        auto product = index.find(id);
        return product == index.end() || id.empty() ? nullptr : product->second;
    }

    BSProducts products;
    Index byProductId, byInAppId;

private:
    // Merges one downloaded title into the list. If the in-app id is not listed, the title is
    // added. If it is listed with the same folder name, the store's entry stays. If it is listed
    // with another folder name, the downloaded title takes the place of the store's entry.
    void addDownloaded(const std::string& id) {
        auto listed = find(byInAppId, id);
        if (listed && preferences().getDownloadedRecord(id).empty())
            // Saves the description of the title, because older versions of the app did not save it after the
            // download.
            preferences().saveDownloadedRecord(id, listed->jsonFromStore.getText());
        // The record is read after the step above, so that a description saved just now is used as
        // well. Without a folder name, the title's files cannot be located, so it is skipped.
        auto kept = readProduct(JSONValue::parse(preferences().getDownloadedRecord(id)),
                                TitlePaths::getDeviceIconFolder());
        if (kept->bundleName.empty()) return;
        // If the files are missing, the app has ended while the title was being removed. The rest of the
        // title is removed now.
        if (!engine::files::exists(
                PMResourceManager::getProductResourcesPath(TitlePaths(kept->bundleName).getUnpackedFolder())))
            return preferences().removeDownloadedProduct(id);
        // If the store has changed the in-app id of the title, the title can only be found by its product id.
        // If the folder name differs too, it is another title, for example an edition in another language.
        auto latest = listed ? listed : find(byProductId, kept->productId);
        // For example, a title saved with the in-app id "a1" and now offered as "a2" with the same
        // product id and folder name is found, and the change can be reported. A title found by
        // its in-app id stays in `latest` even if its folder name differs.
        if (!listed && latest && latest->bundleName != kept->bundleName) latest = nullptr;
        // A list from an earlier start is not checked, because it may contain a mistake that was already
        // corrected.
        if (isUpToDate && latest && latest->isListed) reportChangedNames(*kept, *latest);
        // A downloaded title stays visible, but is not offered again. `getAvailableProducts`
        // leaves it out because `available` is false, and `isOutdated` ignores it because
        // `isListed` is false. Its `resourcesVersion` comes from the saved record and says nothing
        // about a newer edition.
        kept->visible = true;
        kept->available = kept->isListed = false;
        if (!listed) {
            products.push_back(kept);
        } else if (listed->bundleName == kept->bundleName) {
            // The store's entry stays in the list and in the indexes. It is made visible, so that
            // readers who have the title still see it if the store hides it.
            listed->visible = true;
            return;
        } else {
            // In the current language, the store offers another edition of the title. The downloaded edition
            // replaces it in the list.
            std::ranges::replace(products, listed, kept);
        }
        // Unlike `emplace`, the assignments overwrite existing entries, so both ids lead to the
        // downloaded edition from now on, even if the store lists another entry with the same
        // product id.
        byProductId[kept->productId] = byInAppId[id] = kept;
    }

    /// Reports an error if the store has changed an id or the folder name of a downloaded title, because the
    /// app then finds no updates for this title.
    static void reportChangedNames(const DTOBSProduct& kept, const DTOBSProduct& listed) {
        const std::string list = "the list of the store";
        ErrorContext place(list);
        auto compare = [&](const char* key, const std::string& before, const std::string& now) {
            if (before != now)
                Log::WriteError("The \"" + std::string(key) + "\" of the title \"" + kept.inAppId +
                                "\" was changed from \"" + before + "\" to \"" + now +
                                "\". Readers who already have the title therefore get no new editions");
        };
        compare("inAppId", kept.inAppId, listed.inAppId);
        compare("productId", kept.productId, listed.productId);
        compare("bundleName", kept.bundleName, listed.bundleName);
    }

    std::string key;
};

std::unique_ptr<Catalogue> cachedCatalogue;

// The reference is only valid until the catalogue is replaced, which can happen in a later call if
// the country or language has changed. The public functions therefore return copies of the list or
// single products.
const Catalogue& getCatalogue() {
    if (!cachedCatalogue || !cachedCatalogue->isCurrent())
        cachedCatalogue = std::make_unique<Catalogue>(
            readProducts(JSONValue::parse(DBResponseCache::getSingleProductListJSON())));
    return *cachedCatalogue;
}

// Resolves the title ids of a pack through the catalogue, so the titles in a pack have the same
// state as in the list. Unknown ids are skipped: for [{"value":"7"},{"value":"8"}] with only "7"
// known, the pack contains one title.
Ptr<DTOPackProduct> readPack(const JSONValue& json) {
    if (!json) return nullptr;
    auto pack = make<DTOPackProduct>();
    pack->packId = json["packId"].getText();
    pack->inAppId = json["inAppId"].getText();
    pack->price = json["price"].getText();
    for (const auto& id : json["productIDList"].getItems())
        if (auto product = DBResponseManager::getSingleProductFromCacheByProductId(id["value"].getText()))
            pack->products.push_back(product);
    return pack;
}

/// Reads a pack, and caches it if the reply comes from the server. Returns null if the reply contains no
/// pack.
Ptr<DTOPackProduct> readAndCachePack(const Reply& reply, bool fromServer) {
    auto pack = readPack(reply.content);
    if (pack && fromServer) DBResponseCache::cachePackJSON(reply.content.getText(), pack->inAppId);
    return pack;
}

} // namespace

// --- Replies

void DBResponseManager::parseSingleProductListResponse(const std::string& text, bool fromServer) {
    Reply reply(text);
    auto list = reply.content["list"];
    const bool isFresh = fromServer && reply.success && list.isArray();
    // A local reply leaves the flag as it is, while a failed server request clears it. The flag
    // must be set before the catalogue is built below, because the check for changed names depends
    // on it.
    if (fromServer) isUpToDate = isFresh;
    if (!reply.success)
        return PMRequestController::emitSingleProductListRequestFailed(reply.message, !fromServer);
    auto products = readProducts(list);
    reportListMistakes(list, "the list of the store");
    // If the server's reply contains no list, the old list is kept.
    if (isFresh) {
        // This call also deletes the catalogue, so the new one must be created afterwards. Passing
        // on the products saves parsing the list a second time.
        DBResponseCache::cacheSingleProductListJSON(list.getText());
        cachedCatalogue = std::make_unique<Catalogue>(products);
    }
    // A server reply hands out the merged catalogue with the downloaded titles, or the last known
    // one if the reply had no list. A local reply hands out just its own titles. The last argument
    // tells listeners that the list is not fresh.
    PMRequestController::emitSingleProductListRequestSuccess(fromServer ? getCatalogue().products : products,
                                                             !isFresh);
}

// Works on the given text alone: neither the cache nor the catalogue changes, and the downloaded
// titles are not added.
BSProducts DBResponseManager::getSingleProductListFromResponse(const std::string& reply,
                                                               const std::string& file) {
    auto list = Reply(reply).content["list"];
    reportListMistakes(list, file);
    return readProducts(list);
}

void DBResponseManager::parseProductDetails(const std::string& text, bool notifyListeners, bool fromServer) {
    Reply reply(text);
    if (!reply.success) {
        if (notifyListeners) PMRequestController::emitProductDetailsRequestFailed(reply.message);
        return;
    }
    auto details = make<DTOProductDetails>();
    details->productId = reply.content["productId"].getText();
    // Without an id, the details cannot be assigned to a title.
    if (details->productId.empty())
        return PMRequestController::emitProductDetailsRequestFailed("Internal error.");
    // The server may send special characters as references, for example "&#8212;".
    auto words = [&](const char* key) { return CharEncode::decodeBookText(reply.content[key].getText()); };
    details->description = words("description");
    details->title = words("title");
    details->subhead = words("subhead");
    details->language = reply.content["language"].getText();
    // The folder name of the title is taken from the catalogue. If the title is not in it, the
    // details are still delivered, but no screenshot folder is set.
    if (auto product = getSingleProductFromCacheByProductId(details->productId))
        details->screenshotsFolder = TitlePaths(product->bundleName).getScreenshotsFolder(details->language);
    if (fromServer) DBResponseCache::cacheProductDetailsJSON(reply.content.getText(), details->language);
    if (notifyListeners) PMRequestController::emitProductDetailsRequestSuccess(details);
}

void DBResponseManager::parsePackResponse(const std::string& text, bool notifyListeners, bool fromServer) {
    Reply reply(text);
    if (!reply.success) return PMRequestController::emitPackRequestFailed(reply.message);
    auto pack = readAndCachePack(reply, fromServer);
    if (notifyListeners) PMRequestController::emitPackRequestSuccess(pack);
}

void DBResponseManager::parsePackResponseForRestore(const std::string& text, bool notifyListeners,
                                                    bool fromServer) {
    Reply reply(text);
    if (!reply.success) return PMRequestController::emitPackRequestForRestoreFailed(reply.message);
    auto pack = readAndCachePack(reply, fromServer);
    if (notifyListeners) PMRequestController::emitPackRequestForRestoreSuccess(pack);
}

// Expects the bare content, as `readAndCachePack` saves it, and not a reply with "success". If it
// yields no pack, the failure event carries no message.
void DBResponseManager::parsePackFromCache(const std::string& text) {
    if (auto pack = readPack(JSONValue::parse(text)))
        PMRequestController::emitPackRequestSuccess(pack);
    else
        PMRequestController::emitPackRequestFailed("");
}

void DBResponseManager::parseProductResourceVersionResponse(const std::string& text) {
    Reply reply(text);
    if (!reply.success) return PMRequestController::emitProductResourceVersionRequestFailed(reply.message);
    std::string id = reply.content["productId"].getText();
    DBResponseCache::cacheProductResourceVersionJSON(reply.content.getText(), id);
    PMRequestController::emitProductResourceVersionRequestSuccess(
        reply.content["currentResourceVersion"]["value"].getInt(),
        reply.content["minBSVersion"]["value"].getInt(), id);
}

// Wraps local content like a server reply, so that the parse functions can read it. With `isList`,
// the content [] becomes {"success":true,"content":{"list":[]}}. The content is inserted unchanged
// and must therefore be valid JSON.
std::string DBResponseManager::getSuccessResponse(const std::string& content, bool isList) {
    return R"({"success":true,"content":)" + (isList ? R"({"list":)" + content + '}' : content) + '}';
}

// --- The last known list

bool DBResponseManager::wasLastListRequestSuccessful() { return isUpToDate; }
BSProducts DBResponseManager::getSingleProductListFromCache() { return getCatalogue().products; }
BSProducts DBResponseManager::getAvailableProducts() {
    return excludeNonAvailableProducts(excludeProductsWithoutMandatoryFields(getCatalogue().products));
}
Ptr<DTOBSProduct> DBResponseManager::getSingleProductFromCacheByProductId(const std::string& id) {
    return Catalogue::find(getCatalogue().byProductId, id);
}
Ptr<DTOBSProduct> DBResponseManager::getSingleProductFromCacheByInAppId(const std::string& id) {
    return Catalogue::find(getCatalogue().byInAppId, id);
}
Ptr<DTOPackProduct> DBResponseManager::getPackProductFromCacheByInAppId(const std::string& id) {
    return readPack(JSONValue::parse(DBResponseCache::getPackJSON(id)));
}
Ptr<DTOBaseProduct> DBResponseManager::getProductFromCacheByInAppId(const std::string& id) {
    // A title wins over a pack with the same id. The pack is only parsed if there is no such
    // title.
    if (auto product = getSingleProductFromCacheByInAppId(id)) return product;
    return getPackProductFromCacheByInAppId(id);
}
// The downloaded titles are only read when a catalogue is built. After a download or a removal,
// the list therefore stays the same until this function is called or the catalogue is replaced for
// another reason.
void DBResponseManager::clearCatalogue() { cachedCatalogue = nullptr; }

BSProducts DBResponseManager::excludeNonAvailableProducts(BSProducts products) {
    std::erase_if(products, [](const auto& product) { return !product->available; });
    return products;
}
BSProducts DBResponseManager::excludeProductsWithoutMandatoryFields(BSProducts products) {
    std::erase_if(products, [](const auto& product) {
        return !product->visible || product->productId.empty() || product->inAppId.empty() ||
               product->bundleName.empty() || product->iconPath.empty();
    });
    return products;
}

// --- Versions

bool DBResponseManager::isOutdated(const std::string& productId) {
    int installed = preferences().getResourceVersion(productId);
    auto product = getSingleProductFromCacheByProductId(productId);
    // An installed version of -1 never counts as outdated, and neither does a title that the store
    // does not list. Otherwise, installed 3 and offered "5" gives true, while installed 5 and
    // offered "5" gives false.
    return installed != -1 && product && product->isListed && installed < toInt(product->resourcesVersion);
}

// Returns true for each newer edition, even if this version of the app cannot use it. In that case
// `needsNewApp` is set and no update is saved in the preferences.
bool DBResponseManager::hasProductUpdates(const std::string& productId, bool& needsNewApp) {
    needsNewApp = false;
    if (!isOutdated(productId)) return false;
    if (isCurrentVersionAppOkForDownload(getSingleProductFromCacheByProductId(productId)->minVersion))
        preferences().saveProductHasUpdate(productId, true);
    else
        needsNewApp = true;
    return true;
}

bool DBResponseManager::isCurrentVersionAppOkForDownload(const std::string& lowestVersion) {
    auto numbers = [](const std::string& version) {
        std::vector<int> parts;
        for (const auto& part : PMStringUtil::Split(version, '.')) parts.push_back(toInt(part));
        while (!parts.empty() && parts.back() == 0) parts.pop_back(); // "1.2.0" equals "1.2"
        return parts;
    };
    const std::string version = WSProductInterface::getAppVersion();
    return version.empty() || numbers(lowestVersion) <= numbers(version);
}

// Separates a failing server from a missing connection, so that the reader knows whether to check
// the network.
void DBResponseManager::onErrorContactingServer() {
    if (NetworkStatusInterface::sharedInstance().isReachable())
        showMessage(&Texts::getBOOKSHELF_ERROR_TITLE, &Texts::getBOOKSHELF_ERROR_0);
    else
        showMessage(&Texts::getBOOKSHELF_CONNECTION_ERROR_TITLE,
                    &Texts::getBOOKSHELF_CONNECTION_ERROR_MESSAGE);
}

} // namespace pagemoor
