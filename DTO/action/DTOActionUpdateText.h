#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Gives a text item another text. It does so at once: a delay holds what follows only.
class DTOActionUpdateText : public DTOAction {
    RECORD(DTOActionUpdateText, DTOAction, "Update Text")
    FIELD(std::string, Text, "New Text")
};

} // namespace pagemoor
