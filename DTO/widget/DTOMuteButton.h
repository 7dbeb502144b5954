#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOMuteButton : public DTOBaseButton {
    RECORD(DTOMuteButton, DTOBaseButton, "Mute Button")
};

} // namespace pagemoor
