#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Switches the language of the book, or its narration.
class DTOActionSetLanguage : public DTOAction {
    RECORD(DTOActionSetLanguage, DTOAction, "Set Language")
    FIELD(std::string, ActionLanguage, "Action Language")
};

} // namespace pagemoor
