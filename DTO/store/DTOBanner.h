#pragma once

#include "DTO/item/DTOPageItemContainer.h"
#include "DTO/store/DTOBannerThumbnail.h"
#include "DTO/store/DTOLargeBanner.h"

namespace pagemoor {

/// An advertisement in the store front.
class DTOBanner : public DTOPageItemContainer {
    RECORD(DTOBanner, DTOPageItemContainer, "Banners")
    FIELD(std::string, Url, "URL")
    /// The next two values are the position of the large image, relative to the banner.
    FIELD(float, BannerPositionX, "Banner Position X")
    FIELD(float, BannerPositionY, "Banner Position Y")

public:
    // --- The two images of the banner. They are stored in its list of items, and each of them may be
    // missing.
    Ptr<DTOBannerThumbnail> getBannerThumbnail() const { return findImageItem<DTOBannerThumbnail>(); }
    void setBannerThumbnail(const Ptr<DTOBannerThumbnail>& picture) { setImageItem(picture); }
    Ptr<DTOLargeBanner> getLargeBanner() const { return findImageItem<DTOLargeBanner>(); }
    void setLargeBanner(const Ptr<DTOLargeBanner>& picture) { setImageItem(picture); }

private:
    template <class Picture>
    Ptr<Picture> findImageItem() const {
        for (const auto& item : getItems())
            if (item->isInstanceOf<Picture>()) return static_cast<Picture*>(item.get());
        return nullptr;
    }
    template <class Picture>
    void setImageItem(const Ptr<Picture>& picture) {
        auto old = findImageItem<Picture>();
        if (old == picture) return;
        if (old) removeFromItems(old.get());
        if (picture) addToItems(picture);
    }
};

} // namespace pagemoor
