#pragma once

#include "DTO/game/DTOColorByArea.h"

namespace pagemoor {

/// Areas are painted with the colour of the chosen number, and not with that of the pencils.
class DTOColorByAreaWithNumbers : public DTOColorByArea {
    RECORD(DTOColorByAreaWithNumbers, DTOColorByArea, "Color By Area With Numbers Controler")
    LIST(DTONumberColorPencil, NumberColors, "Number Colors")
};

} // namespace pagemoor
