#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Kept for books that have it.
class DTOTableVersion : public DTO {
    RECORD(DTOTableVersion, DTO, "TableVersion")
    FIELD(std::string, TableName, "TableName")
    FIELD(std::string, Version, "Version")
};

} // namespace pagemoor
