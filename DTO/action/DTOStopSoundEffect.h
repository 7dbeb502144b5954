#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOStopSoundEffect : public DTOAction {
    RECORD(DTOStopSoundEffect, DTOAction, "Stop Sound Effect")
    FIELD(std::string, SoundEffectFilePath, "Sound Effect File Path")
    /// Whether the sound stays silent until the page closes.
    FIELD(bool, StopSoundForever, "Stop Sound Forever")
    NEEDS("Sound Effect File Path")
};

} // namespace pagemoor
