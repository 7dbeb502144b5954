#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A panel for receiving books from another device, whose address the reader enters.
///
/// Compatibility: existing books contain this panel. The program shows it, but does not transfer any books.
class DTOBonjourClient : public DTOPageItemContainer {
    RECORD(DTOBonjourClient, DTOPageItemContainer, "Bonjour Client")
    ID_OF(DTOAction, ActionOnTransferStarted, "Action On Transfer Started")
    ID_OF(DTOAction, ActionOnTransferFinished, "Action On Transfer Finished")
    OWNED(DTOBaseButton, OK, "Button")
    OWNED(DTOTextBox, Text, "Text")
};

} // namespace pagemoor
