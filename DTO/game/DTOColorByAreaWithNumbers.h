#pragma once

#include "DTO/game/DTOColorByArea.h"

namespace pagemoor {

/// A picture with numbered areas that the reader colours. The reader chooses a colour by its number in
/// "Number Colors". The pencils of the base class have no effect on the colour.
class DTOColorByAreaWithNumbers : public DTOColorByArea {
    RECORD(DTOColorByAreaWithNumbers, DTOColorByArea, "Color By Area With Numbers Controler")
    LIST(DTONumberColorPencil, NumberColors, "Number Colors")
};

} // namespace pagemoor
