/*
 * Shows advertising banners and, in a vertical list, moves their small images round in a loop.
 * update counts down to the next move; moveBannersDown then animates the images, passes on the
 * role of the current banner, and sets timers that restore the drawing order and refresh which
 * images accept touches. The banners themselves stay at the origin, and only their small images
 * change position. The variant fed by the store adds banners one at a time, as their image files
 * become available, and has the list laid out again after each.
 */
#include "Viewer/store/about/Banners.h"

#include "DTO/util/BookFolder.h"
#include "Viewer/item/ItemFactory.h"
#include "platform/android/PlatformSpecifics.h"
#include "services/catalogue/DBInterface.h"
#include "services/download/DownloadManager.h"
#include "services/shared/PMResourceManager.h"
#include "services/shared/RunningBook.h"

namespace pagemoor {

namespace {

// timeUntilMoved is a little longer than moveTime, so that work scheduled with it finds the images
// at their final places.
constexpr float moveTime = 0.5f, timeUntilMoved = 0.54f;
constexpr float columnWidth = 100;
constexpr int backDepth = -1;

} // namespace

// --- Banner

Banner::Banner(Page& page, Ptr<DTOBanner> record) : PageItemContainer(page, record, ItemCreation::Later) {
    auto small = record->getBannerThumbnail();
    auto big = record->getLargeBanner();
    for (const auto& item : record->getItems())
        if (item != small && item != big)
            addItem(ItemFactory::sharedInstance().factoryPageItem(getPage(), item));
    if (small) {
        thumbnail = make<BannerImage>(getPage(), small, *this);
        thumbnail->setPosition({0, 0});
        addItem(thumbnail);
    }
    if (big) {
        largeImage = make<BannerImage>(getPage(), big, *this);
        largeImage->setPosition({record->getBannerPositionX(), record->getBannerPositionY()});
        addItem(largeImage);
        setCurrent(false, 0);
    }
}

void Banner::setCurrent(bool current, float fadeTime) {
    if (largeImage) {
        largeImage->runBaseAction(engine::fadeTo(fadeTime, current ? 255 : 0));
        // Changes at the start of the fade, so an image that is fading out ignores touches at
        // once.
        largeImage->isFadedIn = current;
    }
    if (thumbnail && current) thumbnail->setActive(false);
}

void Banner::BannerImage::onTouchEnded(Point point) {
    // Holding the banner keeps it and its images alive until the base class has handled the touch.
    Ptr<Banner> held = banner.lock();
    if (held && isTapAt(point)) held->sendToURL();
    Sprite::onTouchEnded(point);
}

bool Banner::isTouched() const {
    return (thumbnail && thumbnail->isBeingTouched()) || (largeImage && largeImage->isBeingTouched());
}

void Banner::sendToURL() const {
    std::string url = getDTOAs<DTOBanner>()->getUrl();
    if (url.empty()) return;
    if (url.find("https") == url.npos) {
        if (url.starts_with("http://")) url.erase(0, 7);
        url.insert(0, "https://");
    }
    PlatformSpecifics::openUrl(url);
}

// --- List of banners

BannerContainer::BannerContainer(Page& page, Ptr<DTOBannerContainer> record)
    : PageItemContainer(page, record), vertical(record->getContainerType() != "Horizontal"),
      current(record->getCurrentBanner()), timeUntilMove(record->getDeltaTimeToMove()) {
    for (const auto& banner : record->getBanners()) addBanner(banner);
    arrangeBanners();
}

Banner& BannerContainer::addBanner(const Ptr<DTOBanner>& record) {
    auto banner = make<Banner>(getPage(), record);
    banner->setPosition({0, 0});
    addItem(banner);
    banners.push_back(banner);
    return *banner;
}

void BannerContainer::arrangeBanners() {
    if (banners.empty()) return;
    // With 3 banners, a configured 5 becomes 2, so `current` is a valid index for the code that
    // follows.
    current = std::clamp(current, 0, int(banners.size()) - 1);
    if (vertical) setThumbnailBannersOnVertical();
}

void BannerContainer::onEnter() {
    PageItemContainer::onEnter();
    setActiveBanners(); // The positions on the screen are known only after the list has entered the scene.
}

void BannerContainer::setThumbnailBannersOnVertical() {
    const int rows = std::max(1, getDTOAs<DTOBannerContainer>()->getRowsNumber());
    Point place;
    yOfLastBanner = 0;
    for (int i = 0; i < int(banners.size()); ++i) {
        // With 3 rows, banner 3 starts the second column at x = 100, y = 0. A banner without a
        // small image still counts here, but takes up no height.
        if (i > 0 && i % rows == 0) place = {place.x + columnWidth, 0};
        auto* thumbnail = banners[std::size_t(i)]->getThumbnail();
        if (!thumbnail) continue;
        thumbnail->setPosition(place);
        yOfLastBanner = std::min(yOfLastBanner, place.y);
        bannerHeight = thumbnail->boundingBox().size.height;
        place.y -= bannerHeight;
    }
    // For 3 images of height 100 at y = 0, -100 and -200, this gives 100, and the loop in
    // moveBannersDown is 100 - (-200) = 300 long.
    yAboveFirstBanner = bannerHeight;
    banners[std::size_t(current)]->setCurrent(true, 0);
}

void BannerContainer::setActiveBanners() {
    if (!vertical) return; // horizontal lists do not move, so all their banners stay active
    auto record = getDTOAs<DTOBannerContainer>();
    const float upper = record->getUpperLimitVisible();
    const float lower = upper - float(record->getVisibleBanners()) * bannerHeight;
    for (std::size_t i = 0; i < banners.size(); ++i) {
        auto* thumbnail = banners[i]->getThumbnail();
        if (!thumbnail) continue;
        const float y = banners[i]->convertToWorldSpace(thumbnail->getPosition()).y;
        // The upper limit itself is outside: with a limit of 400, 3 visible banners and a height
        // of 100, y = 100 is active and y = 400 is not.
        thumbnail->setActive(y >= lower && y < upper);
    }
}

void BannerContainer::update(float dt) {
    PageItemContainer::update(dt);
    // A configured time of -1 means that the list does not move.
    constexpr float still = -1;
    // Banners do not move while a finger is on one of them.
    if (timeUntilMove == still || !vertical || banners.empty() ||
        std::ranges::any_of(banners, &Banner::isTouched))
        return;
    if (dt < timeUntilMove) {
        timeUntilMove -= dt;
        return;
    }
    // The lower bound keeps a new move from starting before the last one and its timers are done.
    timeUntilMove = std::max(timeUntilMoved, getDTOAs<DTOBannerContainer>()->getDeltaTimeToMove());
    moveBannersDown();
}

void BannerContainer::moveBannersDown() {
    const float span = yAboveFirstBanner - yOfLastBanner;
    for (const auto& banner : banners) {
        auto* thumbnail = banner->getThumbnail();
        if (!thumbnail) continue;
        Point place = thumbnail->getPosition() - Point{0, bannerHeight};
        // With 3 images of height 100, the lowest goes from -200 to -300, which is below -200, so
        // it gets 300 added and lands at 0.
        if (place.y < yOfLastBanner) {
            // Draw this image behind the other images while it returns to the top.
            place.y += span;
            reorderChild(*banner, backDepth);
            banner->scheduleOnce("reorder", timeUntilMoved, [this, banner = banner.get()](float) {
                reorderChild(*banner, banner->getDTO()->getDepth());
            });
        }
        thumbnail->runAction(engine::moveTo(moveTime, place));
    }
    banners[std::size_t(current)]->setCurrent(false, moveTime);
    // The order runs backwards because the images move down: in a column, the banner before this
    // one slides into the place that the current one leaves.
    current = getNext();
    banners[std::size_t(current)]->setCurrent(true, moveTime);
    scheduleOnce("setActiveBanners", timeUntilMoved, [this](float) { setActiveBanners(); });
}

// --- Banners from the store

BannerContainerFromDB::BannerContainerFromDB(Page& page, Ptr<DTOBannerContainerFromDB> record)
    : BannerContainer(page, std::move(record)) {
    NetworkStatusInterface::sharedInstance().registerForNotification(this);
    scheduleOnce("populateBannerFromDB", 0, [this](float) { populateBannerFromDB(); });
}

void BannerContainerFromDB::populateBannerFromDB() {
    bannersWithoutImage.clear();
    for (const auto& banner :
         DBInterface::sharedInstance().getBannerList(RunningBook::shared().getLanguage())) {
        if (PMResourceManager::fileAlreadyInDevice(banner->getS3Path())) {
            addDownloadedBanner(*banner);
        } else {
            bannersWithoutImage.push_back(banner);
            DownloadManager::sharedInstance().downloadFile(banner->getS3Path(), "", true);
        }
    }
}

void BannerContainerFromDB::onDownloadFinished(const DTOProgress& progress) {
    auto found = std::ranges::find(bannersWithoutImage, progress.download->downloadFile,
                                   [](const auto& banner) { return banner->getS3Path(); });
    if (found == bannersWithoutImage.end()) return;
    // This copy of the pointer keeps the record alive after erase has removed the list entry.
    auto banner = *found;
    bannersWithoutImage.erase(found);
    addDownloadedBanner(*banner);
}

void BannerContainerFromDB::addDownloadedBanner(const DTOBannerFromDB& banner) {
    auto look = getDTOAs<DTOBannerContainerFromDB>()->getTemplateBanner();
    if (!look) return;
    look = look->copy();
    look->setUrl(banner.getUrl());
    if (look->getLargeBanner())
        look->getLargeBanner()->setImagePath(PMResourceManager::getFilePath(banner.getS3Path()));
    const WritableFolderAccess reach;
    addBanner(look);
    arrangeBanners();
    setActiveBanners();
    hasBanners = true;
    NetworkStatusInterface::sharedInstance().unregisterForNotification(this);
}

void BannerContainerFromDB::handleConnectionChanged(bool reachable) {
    // Retries only while no banner has been added, so a retry cannot add one twice.
    if (reachable && !hasBanners) populateBannerFromDB();
}

} // namespace pagemoor
