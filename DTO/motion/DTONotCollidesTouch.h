#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The base class of reactions to a touch that no item on the page accepts.
class DTONotCollidesTouch : public DTO {
    RECORD(DTONotCollidesTouch, DTO, "Not Collides Touch")
};

} // namespace pagemoor
