#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOFadeOut : public DTOAction {
    RECORD(DTOFadeOut, DTOAction, "Fade Out")
    FIELD(float, Duration, "Duration")
};

} // namespace pagemoor
