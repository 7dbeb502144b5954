#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A list of banners. If "Container Type" is "Vertical", the banners are arranged in columns. Every few
/// seconds they move down, and the next banner shows its large image. If "Container Type" is "Horizontal",
/// all banners have the same position and do not move.
class DTOBannerContainer : public DTOPageItemContainer {
    RECORD(DTOBannerContainer, DTOPageItemContainer, "Banner Container")
    FIELD(int, RowsNumber, "Rows Number", 1) ///< the number of banners in each column
    FIELD(int, VisibleBanners, "Visible Banners", 3)
    FIELD(int, CurrentBanner, "Current Banner")
    /// In a vertical list, small images above this y coordinate of the screen do not react to touches. A
    /// horizontal list ignores this key.
    FIELD(float, UpperLimitVisible, "Upper Limit Visible", 768)
    FIELD(std::string, ContainerType, "Container Type", "Horizontal")
    FIELD(float, DeltaTimeToMove, "Delta Time To Move", 3)
    LIST(DTOBanner, Banners, "Banners")
};

} // namespace pagemoor
