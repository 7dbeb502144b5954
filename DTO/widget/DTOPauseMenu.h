#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOPauseMenu : public DTOBaseButton {
    RECORD(DTOPauseMenu, DTOBaseButton, "Pause Menu")
};

} // namespace pagemoor
