#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTOPath : public DTO {
    RECORD(DTOPath, DTO, "Path")
    FIELD(float, Speed, "Speed")
    FIELD(float, FadeTime, "Fade Time")
    FIELD(int, EaseType, "Ease Type")
    FIELD(float, EaseRate, "Ease Rate")
};

} // namespace pagemoor
