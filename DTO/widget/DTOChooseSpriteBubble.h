#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTOChooseSpriteBubble : public DTOPageItem {
    RECORD(DTOChooseSpriteBubble, DTOPageItem, "")
    FIELD(std::string, CenterImagePath, "Center Image Path")
    FIELD(float, Scale, "Scale")
    FIELD(float, Scale_X, "Scale X")
    FIELD(float, Scale_Y, "Scale Y")
};

} // namespace pagemoor
