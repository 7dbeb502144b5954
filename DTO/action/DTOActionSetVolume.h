#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionSetVolume : public DTOAction {
    RECORD(DTOActionSetVolume, DTOAction, "Action Set Volume")
    FIELD(float, NewVolume, "New Volume", 1)
    FIELD(bool, ChannelNarr, "Channel Narration", true)
    FIELD(bool, ChannelMusic, "Channel Music", true)
    FIELD(bool, ChannelSFX, "Channel SFX", true)
    FIELD(bool, ChannelWords, "Channel Words", true)
};

} // namespace pagemoor
