#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button with which an adult writes an email to the authors of the book.
class DTOSendEmailButton : public DTOBaseButton {
    RECORD(DTOSendEmailButton, DTOBaseButton, "Send Email Button")
    FIELD(std::string, EmailTo, "Email To")
    FIELD(std::string, EmailSubject, "Email Subject")
    FIELD(bool, UseTimeLock, "Use Time Lock", true)
    FIELD(float, TimeToUnlock, "Time To Unlock", 2) ///< how long the reader must hold the button
};

} // namespace pagemoor
