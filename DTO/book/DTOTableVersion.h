#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Compatibility: existing books contain records of this class. They have no effect.
class DTOTableVersion : public DTO {
    RECORD(DTOTableVersion, DTO, "TableVersion")
    FIELD(std::string, TableName, "TableName")
    FIELD(std::string, Version, "Version")
};

} // namespace pagemoor
