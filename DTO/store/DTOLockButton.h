#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// Looks locked after a touch, until it is held for a while. Nothing else depends on it: what parents shall
/// decide stands behind a gate.
class DTOLockButton : public DTOBaseButton {
    RECORD(DTOLockButton, DTOBaseButton, "Lock Button")
    FIELD(float, TimeToUnlock, "Time To Unlock", 2)
};

} // namespace pagemoor
