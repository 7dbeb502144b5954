#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The id of an action, and the language for which the action runs.
class DTOLangAction : public DTO {
    RECORD(DTOLangAction, DTO, "LangAction")
    FIELD(std::string, Language, "Language")
    ACTION_ID(ActionId, "Action ID")
};

} // namespace pagemoor
