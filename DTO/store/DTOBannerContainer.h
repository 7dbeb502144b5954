#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A column of banners. Every few seconds the banners move down, and the next banner shows its large image.
class DTOBannerContainer : public DTOPageItemContainer {
    RECORD(DTOBannerContainer, DTOPageItemContainer, "Banner Container")
    FIELD(int, RowsNumber, "Rows Number", 1)
    FIELD(int, VisibleBanners, "Visible Banners", 3)
    FIELD(int, CurrentBanner, "Current Banner")
    FIELD(float, UpperLimitVisible, "Upper Limit Visible", 768)
    FIELD(std::string, ContainerType, "Container Type", "Horizontal")
    FIELD(float, DeltaTimeToMove, "Delta Time To Move", 3)
    LIST(DTOBanner, Banners, "Banners")
};

} // namespace pagemoor
