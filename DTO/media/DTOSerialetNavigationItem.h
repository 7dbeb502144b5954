#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOSerialetNavigationItem : public DTOBaseButton {
    RECORD(DTOSerialetNavigationItem, DTOBaseButton, "Serialet Navigation Item")
    FIELD(float, TimeBeforeBlock, "Time Before Block", -5) ///< of film to show first; wants more than 0
    FIELD(bool, OmitThumbnail, "Omit Thumbnail")           ///< without effect
    FIELD(int, PageIndex, "Page Index", -1)                ///< without effect
    FIELD(int, BlockIndex, "Block Index", -1)              ///< without effect
    ID_OF(DTOAction, ActionOnNavigationItemSelected, "On Navigation Item Selected")
};

} // namespace pagemoor
