#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that replaces the available pieces of a puzzle by hidden ones.
class DTOShowHidenPieces : public DTOBaseButton {
    RECORD(DTOShowHidenPieces, DTOBaseButton, "Hidden Pieces Button")
};

} // namespace pagemoor
