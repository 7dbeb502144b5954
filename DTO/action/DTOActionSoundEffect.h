#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Plays the "Sound Effect" that every action can have, and does nothing else.
class DTOActionSoundEffect : public DTOAction {
    RECORD(DTOActionSoundEffect, DTOAction, "Sound Effect")
};

} // namespace pagemoor
