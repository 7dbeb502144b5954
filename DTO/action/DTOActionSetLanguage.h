#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Changes the language or the narration of the book. "Action Language" is a language such as "EN-US", or one
/// of the values "NarrationOn", "NarrationOff" and "NarrationCustom" (the reader's own recording).
class DTOActionSetLanguage : public DTOAction {
    RECORD(DTOActionSetLanguage, DTOAction, "Set Language")
    FIELD(std::string, ActionLanguage, "Action Language")
    NEEDS("Action Language")
};

} // namespace pagemoor
