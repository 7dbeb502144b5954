#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTONotCollidesTouch : public DTO {
    RECORD(DTONotCollidesTouch, DTO, "Not Collides Touch")
};

} // namespace pagemoor
