#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// An offset for the position of an item. It is only used on screens with the given "Resolution".
class DTOOffsetByResolution : public DTO {
    RECORD(DTOOffsetByResolution, DTO, "Offset By Resolution")
    OWNED(DTOResolutionPolicy, Resolution, "Resolution")
    FIELD(float, OffsetX, "Offset X")
    FIELD(float, OffsetY, "Offset Y")
};

} // namespace pagemoor
