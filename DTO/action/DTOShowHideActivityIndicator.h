#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows or hides the activity indicator, which tells the reader that something is loading.
class DTOShowHideActivityIndicator : public DTOAction {
    RECORD(DTOShowHideActivityIndicator, DTOAction, "Show Hide Activity Indicator")
    /// "Show" or "Hide"
    FIELD(std::string, Function, "Function", "Show")
    FIELD(int, Style, "Style", 1) ///< without effect
};

} // namespace pagemoor
