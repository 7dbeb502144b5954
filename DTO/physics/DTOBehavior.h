#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOBehavior : public DTO {
    RECORD(DTOBehavior, DTO, "Behavior")
};

} // namespace pagemoor
