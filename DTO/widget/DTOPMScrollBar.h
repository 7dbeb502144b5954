#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// The scroll bar of a "PM Scroll Container".
class DTOPMScrollBar : public DTOSprite {
    RECORD(DTOPMScrollBar, DTOSprite, "PM Scroll Bar")
    /// The area in which the scroll bar moves. 10000 stands for no limit.
    FIELD(float, LowXLimit, "Low X Limit", 10000)
    FIELD(float, LowYLimit, "Low Y Limit", 10000)
    FIELD(float, HighXLimit, "High X Limit", 10000)
    FIELD(float, HighYLimit, "High Y Limit", 10000)
    /// A horizontal bar needs both X limits, and a vertical bar needs both Y limits. Otherwise, the reader
    /// cannot scroll by dragging the bar.
    NEEDS("Low X Limit", "Low Y Limit")
    NEEDS("High X Limit", "High Y Limit")
};

} // namespace pagemoor
