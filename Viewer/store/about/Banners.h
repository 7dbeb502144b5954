#pragma once

#include "DTO/store/DTOBanner.h"
#include "DTO/store/DTOBannerContainerFromDB.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Sprite.h"
#include "services/download/PMDownloadController.h"
#include "services/shared/NetworkStatusInterface.h"

namespace pagemoor {

class DTOBannerFromDB;

/// An advertisement in the store front. It has a small image in the list of banners, and a large image that
/// appears while the banner is the current one. A tap on either image opens the web page of the banner.
class Banner : public PageItemContainer {
public:
    Banner(Page& page, Ptr<DTOBanner> record);

    Sprite* getThumbnail() const { return thumbnail.get(); }
    void setCurrent(bool current, float fadeTime);
    void sendToURL() const;
    /// Returns whether a finger is on one of the two images.
    bool isTouched() const;

private:
    /// An image that opens the web page of its banner. An image that is faded out ignores touches.
    /// `setActive(false)` would not be enough for this, because a popup activates all its items when it
    /// opens.
    struct BannerImage : Sprite {
        BannerImage(Page& page, Ptr<DTOSprite> record, Banner& banner)
            : Sprite(page, std::move(record)), banner(&banner) {}
        bool getActive() override { return isFadedIn && Sprite::getActive(); }
        void onTouchEnded(Point point) override;
        WeakPtr<Banner> banner;
        bool isFadedIn = true;
    };
    Ptr<BannerImage> thumbnail, largeImage; ///< null if the book does not define the image
};

/// A list of banners. In a vertical list, all small images move down by one position every few seconds, and
/// the lowest image returns to the top. At the same time, the next banner becomes the current one and shows
/// its large image.
class BannerContainer : public PageItemContainer {
public:
    BannerContainer(Page& page, Ptr<DTOBannerContainer> record);

    void update(float dt) override;
    void onEnter() override;

protected:
    Banner& addBanner(const Ptr<DTOBanner>& record);
    void arrangeBanners();
    /// Activates the banners in the visible part of the list, and deactivates the others.
    void setActiveBanners();

private:
    /// Arranges the small images from top to bottom. After "Rows Number" images, a new column begins.
    void setThumbnailBannersOnVertical();
    void moveBannersDown();
    int getNext() const { return current > 0 ? current - 1 : int(banners.size()) - 1; }

    std::vector<Ptr<Banner>> banners;
    const bool vertical;
    int current;
    float timeUntilMove;
    float bannerHeight = 0;
    /// The height of the list is `yAboveFirstBanner - yOfLastBanner`. If a small image leaves the list at the
    /// bottom, it moves up by this height.
    float yAboveFirstBanner = 0, yOfLastBanner = 0;
};

/// A list of banners that come from the store. Their images are downloaded if necessary.
class BannerContainerFromDB : public BannerContainer, public IConnectionHandler, public PMDownloadListener {
public:
    BannerContainerFromDB(Page& page, Ptr<DTOBannerContainerFromDB> record);

    void handleConnectionChanged(bool reachable) override;
    void onDownloadFinished(const DTOProgress& progress) override;

private:
    void populateBannerFromDB();
    void addDownloadedBanner(const DTOBannerFromDB& banner);

    std::vector<Ptr<DTOBannerFromDB>> bannersWithoutImage; ///< their images are still being downloaded
    bool hasBanners = false;
};

} // namespace pagemoor
