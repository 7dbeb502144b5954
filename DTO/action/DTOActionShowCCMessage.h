#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows a message of the device.
class DTOActionShowCCMessage : public DTOAction {
    RECORD(DTOActionShowCCMessage, DTOAction, "Show CCMessage")
    FIELD(std::string, Title, "Title")
    FIELD(std::string, Message, "Message")
};

} // namespace pagemoor
