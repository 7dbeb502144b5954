#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// An action for one language.
class DTOLangAction : public DTO {
    RECORD(DTOLangAction, DTO, "LangAction")
    FIELD(std::string, Language, "Language")
    ACTION_ID(ActionId, "Action ID")
};

} // namespace pagemoor
