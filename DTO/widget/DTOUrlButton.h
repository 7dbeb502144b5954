#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that opens a web page.
class DTOUrlButton : public DTOBaseButton {
    RECORD(DTOUrlButton, DTOBaseButton, "Url Button")
    FIELD(std::string, Url, "Url")
    /// Whether the reader must hold the button down for "Time To Unlock" seconds. If the button has a
    /// parental gate, this value has no effect.
    FIELD(bool, UseTimeLock, "Use Time Lock", true)
    FIELD(float, TimeToUnlock, "Time To Unlock", 2)
};

} // namespace pagemoor
