#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button for restoring earlier purchases. The button needs an "Action Restore Purchased".
class DTORestoreButton : public DTOBaseButton {
    RECORD(DTORestoreButton, DTOBaseButton, "Restore Button")
};

} // namespace pagemoor
