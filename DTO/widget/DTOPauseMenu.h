#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that leads from a title back to the store front.
class DTOPauseMenu : public DTOBaseButton {
    RECORD(DTOPauseMenu, DTOBaseButton, "Pause Menu")
};

} // namespace pagemoor
