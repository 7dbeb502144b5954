#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionOpenBuyPopup : public DTOAction {
    RECORD(DTOActionOpenBuyPopup, DTOAction, "Action Open Buy Popup")
    FIELD(std::string, VariableToCheck, "Variable To Check")
};

} // namespace pagemoor
