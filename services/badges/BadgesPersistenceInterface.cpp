#include "services/badges/BadgesPersistenceInterface.h"

#include "DTO/book/DTOPage.h"
#include "DTO/item/DTOSprite.h"
#include "platform/android/UnobservedJavaCalls.h"
#include "platform/android/jni/StoreJni.h"
#include "services/catalogue/DBInterface.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/PMRequestController.h"
#include "services/preferences/UserPreferencesController.h"
#include "services/shared/PMResourceManager.h"
#include "utility/Files.h"
#include "utility/TimeMeasure.h"

#include <set>

namespace pagemoor {

namespace {

/// The product id of the book with which the app starts. Older versions of the app stored the badges of this
/// book with an empty product id.
const std::string startBookId = "0";

} // namespace

void BadgesPersistenceInterface::earnBadge(const std::string& productId, const std::string& badgeId) {
    earnBadgeJni(productId, badgeId);
    preferences().addToProductsWithBadges(productId);
    PMRequestController::emitBadgeEarned(productId, badgeId);
}

bool BadgesPersistenceInterface::userOwnsBadge(const std::string& productId, const std::string& badgeId) {
    return userOwnsBadgeJni(productId, badgeId) ||
           (productId == startBookId && userOwnsBadgeJni("", badgeId));
}

bool BadgesPersistenceInterface::userOwnsBadge(const std::string& badgeId) {
    if (userOwnsBadge(RunningBook::shared().getProductId(), badgeId)) return true;
    // The calls to Java are not reported to observers, because there is one for each title.
    UnobservedJavaCalls quiet;
    auto titles = preferences().getProductsWithBadges();
    // Earned badges are stored under the product id of the title. If the title was not opened from the
    // catalogue, they are stored under the name of its folder.
    for (const auto& product : DBResponseManager::getSingleProductListFromCache())
        titles.insert(titles.end(), {product->productId, product->bundleName});
    auto owner = std::ranges::find_if(titles, [&](const auto& id) { return userOwnsBadge(id, badgeId); });
    if (owner == titles.end()) return false;
    // Older versions of the app did not save the title in the list of titles with badges. The title is added
    // now, because otherwise the badge would not be found any more after the store removes the title.
    preferences().addToProductsWithBadges(*owner);
    return true;
}

void BadgesPersistenceInterface::resetOwnedBadges(const std::string& productId) {
    resetOwnedBadgesJni(productId);
    if (productId == startBookId) resetOwnedBadgesJni("");
    PMRequestController::emitBadgesReset();
}

// --- The badges that titles contain

std::string BadgesPersistenceInterface::getFolder(const std::string& productId) {
    std::string folder = DBInterface::sharedInstance().getResourcesFolder(productId);
    return folder.empty() ? folder : folder + (folder.ends_with('/') ? "" : "/") + "badges";
}

namespace {

/// Adds the image files of a badge to `files`. If the image is part of a sprite sheet, adds the files of all
/// sprite sheets of the page instead.
void collectBadgeImages(DTOBadge& badge, const std::string& resources, std::set<std::string>& files) {
    const DTOPage* page = badge.getPage();
    if (badge.getImage() && page &&
        page->isSpriteInsideSpriteSheet(resources, badge.getImage()->getImagePath())) {
        for (const auto& sheet : page->getPageSpriteSheetsFilePath())
            for (const char* ending : {".plist", ".pvr.ccz", ".png"})
                files.insert(sheet.substr(0, sheet.rfind('.')) + ending);
        return;
    }
    for (const auto& image : {badge.getImage(), badge.getNotEarnedImage()})
        if (image && !image->getImagePath().empty()) files.insert(image->getImagePath());
}

} // namespace

void BadgesPersistenceInterface::persistBadgeList(DTOProduct& book) {
    PMTimeMonitor time("BadgesPersistenceInterface::persistBadgeList");
    const std::string productId = RunningBook::shared().getProductId();
    const auto badges = book.findByType<DTOBadge>();
    const std::string folder = getFolder(productId);
    const std::string kept = PMResourceManager::getFilePath(folder);
    if (!kept.empty()) {
        const std::string resources = PMResourceManager::getProductResourcesPath(
            DBInterface::sharedInstance().getResourcesFolder(productId));
        std::set<std::string> files;
        for (auto* badge : badges) collectBadgeImages(*badge, resources, files);
        for (const auto& file : files)
            if (auto source = kiv::util::resolvePathBelow(resources, file)) copyFileJni(file, *source, kept);
    }
    persistBadgesListJni(productId, badges);
}

} // namespace pagemoor
