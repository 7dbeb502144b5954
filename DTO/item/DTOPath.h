#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOPath : public DTO {
    RECORD(DTOPath, DTO, "Path")
    FIELD(float, Speed, "Speed")
    FIELD(float, FadeTime, "Fade Time")
    FIELD(int, EaseType, "Ease Type")
    FIELD(float, EaseRate, "Ease Rate")
};

} // namespace pagemoor
