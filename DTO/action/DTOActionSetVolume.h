#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionSetVolume : public DTOAction {
    RECORD(DTOActionSetVolume, DTOAction, "Action Set Volume")
    FIELD(float, NewVolume, "New Volume", 1)
    FIELD(bool, ChannelNarr, "Channel Narration", true)
    FIELD(bool, ChannelMusic, "Channel Music", true)
    FIELD(bool, ChannelSFX, "Channel SFX", true)
    FIELD(bool, ChannelWords, "Channel Words", true)
};

} // namespace pagemoor
