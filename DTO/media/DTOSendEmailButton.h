#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOSendEmailButton : public DTOBaseButton {
    RECORD(DTOSendEmailButton, DTOBaseButton, "Send Email Button")
    FIELD(std::string, EmailTo, "Email To")
    FIELD(std::string, EmailSubject, "Email Subject")
    FIELD(bool, UseTimeLock, "Use Time Lock", true)
    FIELD(float, TimeToUnlock, "Time To Unlock", 2)
};

} // namespace pagemoor
