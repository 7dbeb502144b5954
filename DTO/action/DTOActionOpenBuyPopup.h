#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionOpenBuyPopup : public DTOAction {
    RECORD(DTOActionOpenBuyPopup, DTOAction, "Action Open Buy Popup")
    FIELD(std::string, VariableToCheck, "Variable To Check")
};

} // namespace pagemoor
