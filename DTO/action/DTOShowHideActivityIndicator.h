#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows or hides the sign that something is loading.
class DTOShowHideActivityIndicator : public DTOAction {
    RECORD(DTOShowHideActivityIndicator, DTOAction, "Show Hide Activity Indicator")
    FIELD(std::string, Function, "Function", "Show")
    FIELD(int, Style, "Style", 1) ///< without effect
};

} // namespace pagemoor
