#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOSendPrintButton : public DTOBaseButton {
    RECORD(DTOSendPrintButton, DTOBaseButton, "Send Print Button")
    FIELD(float, SendPrintAreaX, "Send Print Area X")
    FIELD(float, SendPrintAreaY, "Send Print Area Y")
    FIELD(float, SendPrintAreaHeight, "Send Print Area Height")
    FIELD(float, SendPrintAreaWidth, "Send Print Area Width")
};

} // namespace pagemoor
