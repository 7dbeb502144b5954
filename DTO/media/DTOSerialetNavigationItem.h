#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that leads to one block of an episode.
class DTOSerialetNavigationItem : public DTOBaseButton {
    RECORD(DTOSerialetNavigationItem, DTOBaseButton, "Serialet Navigation Item")
    /// How many seconds of the video are played before the block appears. The value should be above 0.
    FIELD(float, TimeBeforeBlock, "Time Before Block", -5)
    FIELD(bool, OmitThumbnail, "Omit Thumbnail") ///< without effect
    FIELD(int, PageIndex, "Page Index", -1)      ///< without effect
    FIELD(int, BlockIndex, "Block Index", -1)    ///< without effect
    ID_OF(DTOAction, ActionOnNavigationItemSelected, "On Navigation Item Selected")
};

} // namespace pagemoor
