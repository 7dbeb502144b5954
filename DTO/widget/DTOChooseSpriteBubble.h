#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Books cannot contain records of this class. It only exists for programs that use it.
class DTOChooseSpriteBubble : public DTOPageItem {
    RECORD(DTOChooseSpriteBubble, DTOPageItem, "")
    FIELD(std::string, CenterImagePath, "Center Image Path")
    FIELD(float, Scale, "Scale")
    FIELD(float, Scale_X, "Scale X")
    FIELD(float, Scale_Y, "Scale Y")
};

} // namespace pagemoor
