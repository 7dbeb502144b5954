#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that replaces the visible pieces beside a puzzle by pieces that were hidden until now.
class DTOShowHidenPieces : public DTOBaseButton {
    RECORD(DTOShowHidenPieces, DTOBaseButton, "Hidden Pieces Button")
};

} // namespace pagemoor
