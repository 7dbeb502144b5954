#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOShowHidenPieces : public DTOBaseButton {
    RECORD(DTOShowHidenPieces, DTOBaseButton, "Hidden Pieces Button")
};

} // namespace pagemoor
