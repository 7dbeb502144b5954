#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOParentGateLiteralDigits : public DTO {
    RECORD(DTOParentGateLiteralDigits, DTO, "Parent Gate Literal Digits")
    FIELD(Strings, Digits, "Digits")
    FIELD(std::string, Language, "Language")
};

} // namespace pagemoor
