#pragma once

#include "DTO/widget/DTOSinglePMPopupDelegate.h"

namespace pagemoor {

/// A popup with badges of the titles (books) of the store.
class DTOBadgePopup : public DTOSinglePMPopupDelegate {
    RECORD(DTOBadgePopup, DTOSinglePMPopupDelegate, "Badge Popup")
    OWNED(DTOText, TextTemplate, "Text Template")
    OWNED(DTOSprite, BadgeTemplate, "Badge Template")
    OWNED(DTOPMScrollContainer, ScrollTemplate, "Scroll Template")
    OWNED(DTOSprite, SpriteForEmptyPopup, "Sprite For Empty Popup")
    FIELD(int, BadgesPerLine, "Badges Per Line", 4)
    FIELD(int, VerticalOffset, "Vertical Offset", 50)
    FIELD(int, SpaceBetweenLines, "Space Between Lines")
};

} // namespace pagemoor
