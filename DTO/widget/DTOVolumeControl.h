#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

/// A group with a knob and a button for the volume of the music. Set "Anchor X" and "Anchor Y" to 0.
/// Otherwise all parts are displaced.
class DTOVolumeControl : public DTOItemGroup {
    RECORD(DTOVolumeControl, DTOItemGroup, "Volume Control")
    OWNED(DTOVolumeButton, VolumeButton, "Volume Button")
    OWNED(DTOMuteButton, MuteButton, "Mute Button")
};

} // namespace pagemoor
