#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Compatibility: existing books contain records of this class. They have no effect.
class DTOPath : public DTO {
    RECORD(DTOPath, DTO, "Path")
    FIELD(float, Speed, "Speed")
    FIELD(float, FadeTime, "Fade Time")
    FIELD(int, EaseType, "Ease Type")
    FIELD(float, EaseRate, "Ease Rate")
};

} // namespace pagemoor
