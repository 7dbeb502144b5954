#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOUrlButton : public DTOBaseButton {
    RECORD(DTOUrlButton, DTOBaseButton, "Url Button")
    FIELD(std::string, Url, "Url")
    FIELD(bool, UseTimeLock, "Use Time Lock", true)
    FIELD(float, TimeToUnlock, "Time To Unlock", 2)
};

} // namespace pagemoor
