#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that leads to one pause in the video of an episode, and to the items that are shown there.
class DTOSerialetNavigationItem : public DTOBaseButton {
    RECORD(DTOSerialetNavigationItem, DTOBaseButton, "Serialet Navigation Item")
    /// The time for which the video plays before it reaches the pause. The value should be above 0, otherwise
    /// the video may not pause there.
    FIELD(float, TimeBeforeBlock, "Time Before Block", -5)
    FIELD(bool, OmitThumbnail, "Omit Thumbnail") ///< without effect
    FIELD(int, PageIndex, "Page Index", -1)      ///< without effect
    FIELD(int, BlockIndex, "Block Index", -1)    ///< without effect
    ID_OF(DTOAction, ActionOnNavigationItemSelected, "On Navigation Item Selected")
};

} // namespace pagemoor
