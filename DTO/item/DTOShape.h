#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The base class of shapes. The shape of an item is the area that reacts to touches and collisions.
class DTOShape : public DTO {
    RECORD(DTOShape, DTO, "Shape")
};

} // namespace pagemoor
