#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that looks locked after a touch. If the reader holds it for "Time To Unlock", it looks unlocked
/// again.
///
/// This button protects nothing. Use a "Parent Gate Id" for actions that only an adult may start.
class DTOLockButton : public DTOBaseButton {
    RECORD(DTOLockButton, DTOBaseButton, "Lock Button")
    FIELD(float, TimeToUnlock, "Time To Unlock", 2)
};

} // namespace pagemoor
