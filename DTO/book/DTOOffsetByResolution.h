#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// How far an item stands aside on one kind of screen.
class DTOOffsetByResolution : public DTO {
    RECORD(DTOOffsetByResolution, DTO, "Offset By Resolution")
    OWNED(DTOResolutionPolicy, Resolution, "Resolution")
    FIELD(float, OffsetX, "Offset X")
    FIELD(float, OffsetY, "Offset Y")
};

} // namespace pagemoor
