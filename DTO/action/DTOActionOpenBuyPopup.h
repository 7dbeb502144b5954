#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionOpenBuyPopup : public DTOAction {
    RECORD(DTOActionOpenBuyPopup, DTOAction, "Action Open Buy Popup")
    FIELD(std::string, VariableToCheck, "Variable To Check")
};

} // namespace pagemoor
