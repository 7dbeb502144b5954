#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOShowHidenPieces : public DTOBaseButton {
    RECORD(DTOShowHidenPieces, DTOBaseButton, "Hidden Pieces Button")
};

} // namespace pagemoor
