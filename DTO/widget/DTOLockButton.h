#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOLockButton : public DTOBaseButton {
    RECORD(DTOLockButton, DTOBaseButton, "Lock Button")
    FIELD(float, TimeToUnlock, "Time To Unlock", 2)
};

} // namespace pagemoor
