#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that leads to one pause in the video of an episode, and to the items that are shown there.
class DTOSerialetNavigationItem : public DTOBaseButton {
    RECORD(DTOSerialetNavigationItem, DTOBaseButton, "Serialet Navigation Item")
    /// * Above 0: the button plays the video from this number of seconds before the pause.
    /// * 0 or below: the button shows the items of the pause without playing the video first. "Events Id" of
    ///   the episode must contain an action for this pause. Otherwise the video continues immediately.
    /// * Below 0: the same as 0, but the video later continues from a time after the pause. For example, -5
    ///   skips the first 5 seconds after the pause.
    FIELD(float, TimeBeforeBlock, "Time Before Block", -5)
    FIELD(bool, OmitThumbnail, "Omit Thumbnail") ///< without effect
    FIELD(int, PageIndex, "Page Index", -1)      ///< without effect
    FIELD(int, BlockIndex, "Block Index", -1)    ///< without effect
    ID_OF(DTOAction, ActionOnNavigationItemSelected, "On Navigation Item Selected")
};

} // namespace pagemoor
