#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

class DTOVolumeControl : public DTOItemGroup {
    RECORD(DTOVolumeControl, DTOItemGroup, "Volume Control")
    OWNED(DTOVolumeButton, VolumeButton, "Volume Button")
    OWNED(DTOMuteButton, MuteButton, "Mute Button")
};

} // namespace pagemoor
