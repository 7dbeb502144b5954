#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Where an item can be touched.
class DTOShape : public DTO {
    RECORD(DTOShape, DTO, "Shape")
};

} // namespace pagemoor
