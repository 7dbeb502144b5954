#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Nothing but the sound that every action can have.
class DTOActionSoundEffect : public DTOAction {
    RECORD(DTOActionSoundEffect, DTOAction, "Sound Effect")
};

} // namespace pagemoor
