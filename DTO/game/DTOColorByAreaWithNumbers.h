#pragma once

#include "DTO/game/DTOColorByArea.h"

namespace pagemoor {

class DTOColorByAreaWithNumbers : public DTOColorByArea {
    RECORD(DTOColorByAreaWithNumbers, DTOColorByArea, "Color By Area With Numbers Controler")
    LIST(DTONumberColorPencil, NumberColors, "Number Colors")
};

} // namespace pagemoor
