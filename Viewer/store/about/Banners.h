#pragma once

#include "DTO/store/DTOBanner.h"
#include "DTO/store/DTOBannerContainerFromDB.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Sprite.h"
#include "services/download/PMDownloadController.h"
#include "services/shared/NetworkStatusInterface.h"

namespace pagemoor {

class DTOBannerFromDB;

/// An advertisement: a small picture in a strip, and a large one for the time in which it is the current one.
/// Either opens its address.
class Banner : public PageItemContainer {
public:
    Banner(Page& page, Ptr<DTOBanner> dto);

    Sprite* getThumbnail() const { return thumbnail.get(); }
    void setCurrent(bool current, float seconds);
    void sendToURL() const;
    /// By a finger that is still on one of its pictures.
    bool isTouched() const;

private:
    /// Opens the banner's address. What cannot be seen takes no touch, though a popup around it activates all
    /// that it holds.
    struct Picture : Sprite {
        Picture(Page& page, Ptr<DTOSprite> dto, Banner& banner)
            : Sprite(page, std::move(dto)), banner(&banner) {}
        bool getActive() override { return shown && Sprite::getActive(); }
        void onTouchEnded(Point point) override;
        WeakPtr<Banner> banner;
        bool shown = true;
    };
    Ptr<Picture> thumbnail, large; ///< null when not described
};

/// A strip of banners. A vertical one goes round: every few seconds all small pictures move down by one
/// place, the lowest comes in again at the top, and the large picture changes.
class BannerContainer : public PageItemContainer {
public:
    BannerContainer(Page& page, Ptr<DTOBannerContainer> dto);

    void update(float dt) override;
    void onEnter() override;

protected:
    Banner& addBanner(const Ptr<DTOBanner>& description);
    void arrange();
    void setActiveBanners();

private:
    void setThumbnailBannersOnVertical();
    void moveDown();
    int getNext() const { return current > 0 ? current - 1 : int(banners.size()) - 1; }

    std::vector<Ptr<Banner>> banners;
    const bool vertical;
    int current;
    float countdown;
    float bannerHeight = 0;
    float top = 0, lowest = 0; ///< the place above the first, and the last one
};

/// Its banners come from the store, with their pictures.
class BannerContainerFromDB : public BannerContainer, public IConnectionHandler, public PMDownloadListener {
public:
    BannerContainerFromDB(Page& page, Ptr<DTOBannerContainerFromDB> dto);

    void handleConnectionChanged(bool reachable) override;
    void onDownloadFinished(const DTOProgress& progress) override;

private:
    void populateBannerFromDB();
    void addBannerFromStore(const DTOBannerFromDB& banner);

    std::vector<Ptr<DTOBannerFromDB>> waiting; ///< for their pictures
    bool hasBanners = false;
};

} // namespace pagemoor
