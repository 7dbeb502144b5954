#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Books cannot contain records of this class. This class only exists for other programs.
class DTOChooseSpriteBubble : public DTOPageItem {
    RECORD(DTOChooseSpriteBubble, DTOPageItem, "")
    FIELD(std::string, CenterImagePath, "Center Image Path")
    FIELD(float, Scale, "Scale")
    FIELD(float, Scale_X, "Scale X")
    FIELD(float, Scale_Y, "Scale Y")
};

} // namespace pagemoor
