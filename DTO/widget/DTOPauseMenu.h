#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that closes the open book and leads back to the store front.
class DTOPauseMenu : public DTOBaseButton {
    RECORD(DTOPauseMenu, DTOBaseButton, "Pause Menu")
};

} // namespace pagemoor
