#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOOffsetByResolution : public DTO {
    RECORD(DTOOffsetByResolution, DTO, "Offset By Resolution")
    OWNED(DTOResolutionPolicy, Resolution, "Resolution")
    FIELD(float, OffsetX, "Offset X")
    FIELD(float, OffsetY, "Offset Y")
};

} // namespace pagemoor
