#pragma once

#include "DTO/widget/DTOSinglePMPopupDelegate.h"

namespace pagemoor {

/// A popup with a banner and the icons of the advertised titles.
class DTOCrossMarketingPopup : public DTOSinglePMPopupDelegate {
    RECORD(DTOCrossMarketingPopup, DTOSinglePMPopupDelegate, "Cross Marketing Popup")
    OWNED(DTOText, TextTemplate, "Text Template")
    OWNED(DTOUrlButton, IconTemplate, "Icon Template")
    OWNED(DTOSprite, BannerTemplate, "Banner Template")
    OWNED(DTOPMScrollContainer, ScrollTemplate, "Scroll Template")
    FIELD(int, SpaceBetweenLines, "Space Between Lines", 50)
    FIELD(int, SpaceBetweenBannerAndLines, "Space Between Banner And Lines", 100)
    FIELD(int, IconsPerLine, "Icons Per Line", 4)
    FIELD(int, VerticalOffset, "Vertical Offset", 50)
    FIELD(int, IconOffsetX, "Icon Offset X", 50)
    FIELD(bool, UseMainIcon, "Use Main Icon") ///< whether the title of the banner also has an icon
};

} // namespace pagemoor
