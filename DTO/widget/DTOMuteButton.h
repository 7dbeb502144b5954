#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOMuteButton : public DTOBaseButton {
    RECORD(DTOMuteButton, DTOBaseButton, "Mute Button")
};

} // namespace pagemoor
