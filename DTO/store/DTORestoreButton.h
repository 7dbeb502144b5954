#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button for restoring earlier purchases.
class DTORestoreButton : public DTOBaseButton {
    RECORD(DTORestoreButton, DTOBaseButton, "Restore Button")
};

} // namespace pagemoor
