#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// The scroll bar of a "PM Description".
class DTOScrollBar : public DTOSprite {
    RECORD(DTOScrollBar, DTOSprite, "Scroll Bar")
    /// The area in which the scroll bar moves. 10000 stands for no limit.
    FIELD(float, LowXLimit, "Low X Limit", 10000)
    FIELD(float, LowYLimit, "Low Y Limit", 10000)
    FIELD(float, HighXLimit, "High X Limit", 10000)
    FIELD(float, HighYLimit, "High Y Limit", 10000)
};

} // namespace pagemoor
