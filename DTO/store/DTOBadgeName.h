#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The name of a badge in one language.
class DTOBadgeName : public DTO {
    RECORD(DTOBadgeName, DTO, "Badge Name")
    FIELD(std::string, BadgeName, "Badge Name")
    FIELD(std::string, Language, "Language")
};

} // namespace pagemoor
