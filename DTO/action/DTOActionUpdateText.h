#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Replaces the text of a text item. The text changes immediately, even if the action has a "Delay To Run".
/// The delay only affects the next actions.
class DTOActionUpdateText : public DTOAction {
    RECORD(DTOActionUpdateText, DTOAction, "Update Text")
    FIELD(std::string, Text, "New Text")
};

} // namespace pagemoor
