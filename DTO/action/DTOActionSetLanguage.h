#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Changes the language or the narration of the book.
class DTOActionSetLanguage : public DTOAction {
    RECORD(DTOActionSetLanguage, DTOAction, "Set Language")
    FIELD(std::string, ActionLanguage, "Action Language")
};

} // namespace pagemoor
