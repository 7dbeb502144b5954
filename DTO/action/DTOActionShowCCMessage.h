#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows a message in a dialog of the device. The dialog appears immediately, even if the action has a "Delay
/// To Run". The delay only affects the next actions.
class DTOActionShowCCMessage : public DTOAction {
    RECORD(DTOActionShowCCMessage, DTOAction, "Show CCMessage")
    FIELD(std::string, Title, "Title")
    FIELD(std::string, Message, "Message")
    NEEDS("Title", "Message")
};

} // namespace pagemoor
