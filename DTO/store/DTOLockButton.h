#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that looks locked after the first touch. "Time To Unlock" has no effect, so further touches do
/// not unlock the button.
///
/// This button protects nothing. Use a "Parent Gate Id" for actions that only an adult may start.
class DTOLockButton : public DTOBaseButton {
    RECORD(DTOLockButton, DTOBaseButton, "Lock Button")
    FIELD(float, TimeToUnlock, "Time To Unlock", 2)
};

} // namespace pagemoor
