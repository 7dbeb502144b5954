#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOBadgeName : public DTO {
    RECORD(DTOBadgeName, DTO, "Badge Name")
    FIELD(std::string, BadgeName, "Badge Name")
    FIELD(std::string, Language, "Language")
};

} // namespace pagemoor
