#pragma once

#include "DTO/widget/DTOItemGroup.h"

namespace pagemoor {

/// A reward, and how it is shown.
class DTOBadge : public DTOItemGroup {
    RECORD(DTOBadge, DTOItemGroup, "Badge")
    LIST(DTOBadgeName, BadgeNames, "Badge Names")
    OWNED(DTOSprite, Image, "Image")
    OWNED(DTOSprite, NotEarnedImage, "Not Earned Image")
    OWNED(DTORuntimeText, TextStyle, "Text Style")
};

} // namespace pagemoor
