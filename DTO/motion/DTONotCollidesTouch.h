#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// What an item does with touches that miss it.
class DTONotCollidesTouch : public DTO {
    RECORD(DTONotCollidesTouch, DTO, "Not Collides Touch")
};

} // namespace pagemoor
