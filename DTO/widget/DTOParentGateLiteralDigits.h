#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The words for the digits in one language.
class DTOParentGateLiteralDigits : public DTO {
    RECORD(DTOParentGateLiteralDigits, DTO, "Parent Gate Literal Digits")
    FIELD(Strings, Digits, "Digits")
    FIELD(std::string, Language, "Language") ///< an empty text stands for all languages
};

} // namespace pagemoor
