#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOShape : public DTO {
    RECORD(DTOShape, DTO, "Shape")
};

} // namespace pagemoor
