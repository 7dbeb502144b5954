#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOPMScrollBar : public DTOSprite {
    RECORD(DTOPMScrollBar, DTOSprite, "PM Scroll Bar")
    FIELD(float, LowXLimit, "Low X Limit", 10000)
    FIELD(float, LowYLimit, "Low Y Limit", 10000)
    FIELD(float, HighXLimit, "High X Limit", 10000)
    FIELD(float, HighYLimit, "High Y Limit", 10000)
    NEEDS("Low X Limit", "Low Y Limit")
    NEEDS("High X Limit", "High Y Limit")
};

} // namespace pagemoor
