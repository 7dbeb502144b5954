#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOEraserButton : public DTOSprite {
    RECORD(DTOEraserButton, DTOSprite, "Eraser")
    FIELD(float, LowXLimit, "Low X Limit")
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")
};

} // namespace pagemoor
