#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that leads to one pause in the video of an episode, and to the items that are shown there.
class DTOSerialetNavigationItem : public DTOBaseButton {
    RECORD(DTOSerialetNavigationItem, DTOBaseButton, "Serialet Navigation Item")
    /// How many seconds before the pause the video starts. The value should be above 0. With the default, the
    /// video only pauses if the pause has an action in the "Events Id" of the episode.
    FIELD(float, TimeBeforeBlock, "Time Before Block", -5)
    FIELD(bool, OmitThumbnail, "Omit Thumbnail") ///< without effect
    FIELD(int, PageIndex, "Page Index", -1)      ///< without effect
    FIELD(int, BlockIndex, "Block Index", -1)    ///< without effect
    ID_OF(DTOAction, ActionOnNavigationItemSelected, "On Navigation Item Selected")
};

} // namespace pagemoor
