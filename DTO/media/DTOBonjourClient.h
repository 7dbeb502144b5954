#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Sends the reader's books to another device.
class DTOBonjourClient : public DTOPageItemContainer {
    RECORD(DTOBonjourClient, DTOPageItemContainer, "Bonjour Client")
    ID_OF(DTOAction, ActionOnTransferStarted, "Action On Transfer Started")
    ID_OF(DTOAction, ActionOnTransferFinished, "Action On Transfer Finished")
    OWNED(DTOBaseButton, OK, "Button")
    OWNED(DTOTextBox, Text, "Text")
};

} // namespace pagemoor
