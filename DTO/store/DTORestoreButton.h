#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// Brings back what the reader has bought before.
class DTORestoreButton : public DTOBaseButton {
    RECORD(DTORestoreButton, DTOBaseButton, "Restore Button")
};

} // namespace pagemoor
