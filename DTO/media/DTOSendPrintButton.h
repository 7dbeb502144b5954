#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// Mails a picture of the page, with a letter in Portuguese about the bottom of the sea. For what is to be
/// printed on paper there is the "Save Print Button".
class DTOSendPrintButton : public DTOBaseButton {
    RECORD(DTOSendPrintButton, DTOBaseButton, "Send Print Button")
    FIELD(float, SendPrintAreaX, "Send Print Area X")
    FIELD(float, SendPrintAreaY, "Send Print Area Y")
    FIELD(float, SendPrintAreaHeight, "Send Print Area Height")
    FIELD(float, SendPrintAreaWidth, "Send Print Area Width")
};

} // namespace pagemoor
