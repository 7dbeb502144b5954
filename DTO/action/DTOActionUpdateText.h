#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Gives a text item another text.
class DTOActionUpdateText : public DTOAction {
    RECORD(DTOActionUpdateText, DTOAction, "Update Text")
    FIELD(std::string, Text, "New Text")
};

} // namespace pagemoor
