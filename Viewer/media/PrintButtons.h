#pragma once

#include "DTO/media/DTOFacebookButton.h"
#include "DTO/media/DTOSendEmailButton.h"
#include "DTO/media/DTOSendPrintButton.h"
#include "Viewer/control/LockedButton.h"

/// Buttons that make something to keep or to send of what the reader did on a page.
namespace pagemoor {

/// Keeps a picture of a part of the page. The book may tidy up before, and say that it is done.
class SavePrintButton : public BaseButton {
public:
    SavePrintButton(Page& page, Ptr<DTOSavePrintButton> dto) : BaseButton(page, std::move(dto)) {}
    void onButtonPressed() override;

protected:
    /// Where it lies while the reader has not zoomed the page.
    Rect getPrintRect() const;
};

/// Takes the picture at once, to be shared.
class FacebookButton : public SavePrintButton {
public:
    FacebookButton(Page& page, Ptr<DTOFacebookButton> dto) : SavePrintButton(page, std::move(dto)) {}
    void onButtonPressed() override;
};

/// Sends a picture of a part of the page.
class SendPrintButton : public BaseButton {
public:
    SendPrintButton(Page& page, Ptr<DTOSendPrintButton> dto) : BaseButton(page, std::move(dto)) {}
    void onButtonPressed() override;
};

/// Lets an adult write to the makers of the book.
class SendEmailButton : public LockedButton {
public:
    SendEmailButton(Page& page, Ptr<DTOSendEmailButton> dto) : LockedButton(page, std::move(dto)) {}
    void onSuccess() override;
};

} // namespace pagemoor
