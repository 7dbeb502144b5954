#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// An item for receiving books from another device. The reader enters the address of that device.
///
/// Compatibility: existing books contain this item. The program shows it, but does not transfer any books.
class DTOBonjourClient : public DTOPageItemContainer {
    RECORD(DTOBonjourClient, DTOPageItemContainer, "Bonjour Client")
    ID_OF(DTOAction, ActionOnTransferStarted, "Action On Transfer Started")
    ID_OF(DTOAction, ActionOnTransferFinished, "Action On Transfer Finished")
    OWNED(DTOBaseButton, OK, "Button")
    OWNED(DTOTextBox, Text, "Text")
};

} // namespace pagemoor
