#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOPageItemBehavior : public DTO {
    RECORD(DTOPageItemBehavior, DTO, "Page Item Behavior")
};

} // namespace pagemoor
