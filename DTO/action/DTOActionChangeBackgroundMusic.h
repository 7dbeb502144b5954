/*
 * Stores the path of the music that replaces the current background music, and marks this key as
 * needed.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Replaces the background music.
class DTOActionChangeBackgroundMusic : public DTOAction {
    RECORD(DTOActionChangeBackgroundMusic, DTOAction, "Change Background Music")
    NEEDS("Music File Path")
    FIELD(std::string, MusicFilePath, "Music File Path")
};

} // namespace pagemoor
