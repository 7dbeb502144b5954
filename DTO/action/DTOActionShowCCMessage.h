#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows a message of the device. It does so at once: a delay holds what follows only.
class DTOActionShowCCMessage : public DTOAction {
    RECORD(DTOActionShowCCMessage, DTOAction, "Show CCMessage")
    FIELD(std::string, Title, "Title")
    FIELD(std::string, Message, "Message")
    NEEDS("Title", "Message")
};

} // namespace pagemoor
