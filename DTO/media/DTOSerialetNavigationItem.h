#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that leads to one pause in the video of an episode, and to the items that are shown there.
class DTOSerialetNavigationItem : public DTOBaseButton {
    RECORD(DTOSerialetNavigationItem, DTOBaseButton, "Serialet Navigation Item")
    /// If this value is above 0, the button plays the video from this many seconds before the pause.
    /// Otherwise, the button shows the items of the pause without playing the video first. "Events Id" of the
    /// episode must then contain an action for the pause, because the video would otherwise continue at once.
    /// If the value is below 0, the video later continues from this many seconds after the pause.
    FIELD(float, TimeBeforeBlock, "Time Before Block", -5)
    FIELD(bool, OmitThumbnail, "Omit Thumbnail") ///< without effect
    FIELD(int, PageIndex, "Page Index", -1)      ///< without effect
    FIELD(int, BlockIndex, "Block Index", -1)    ///< without effect
    ID_OF(DTOAction, ActionOnNavigationItemSelected, "On Navigation Item Selected")
};

} // namespace pagemoor
