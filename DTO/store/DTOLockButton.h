#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// Has to be held for a while.
class DTOLockButton : public DTOBaseButton {
    RECORD(DTOLockButton, DTOBaseButton, "Lock Button")
    FIELD(float, TimeToUnlock, "Time To Unlock", 2)
};

} // namespace pagemoor
