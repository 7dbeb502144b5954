#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOResolutions : public DTO {
    RECORD(DTOResolutions, DTO, "Resolutions")
};

} // namespace pagemoor
