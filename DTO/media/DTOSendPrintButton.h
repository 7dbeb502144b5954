#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that sends an image of the page by email. The text of the email cannot be changed: it is in
/// Portuguese, and describes the image as a picture of the bottom of the sea. A "Save Print Button" saves the
/// image instead.
class DTOSendPrintButton : public DTOBaseButton {
    RECORD(DTOSendPrintButton, DTOBaseButton, "Send Print Button")
    /// The part of the screen that the image shows. x = 0 is the left edge of the widest supported screen. On
    /// a page with a width of 1024 points, this is 170 points to the left of the page.
    FIELD(float, SendPrintAreaX, "Send Print Area X")
    FIELD(float, SendPrintAreaY, "Send Print Area Y")
    FIELD(float, SendPrintAreaHeight, "Send Print Area Height")
    FIELD(float, SendPrintAreaWidth, "Send Print Area Width")
};

} // namespace pagemoor
