#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionSoundEffect : public DTOAction {
    RECORD(DTOActionSoundEffect, DTOAction, "Sound Effect")
};

} // namespace pagemoor
