#pragma once

#include "DTO/media/DTOFacebookButton.h"
#include "DTO/media/DTOSendEmailButton.h"
#include "DTO/media/DTOSendPrintButton.h"
#include "Viewer/control/ParentGatedButton.h"

/// Buttons that save or send an image of what the reader did on a page.
namespace pagemoor {

/// A button that saves an image of a part of the page to the gallery. The book can run one action before the
/// image is saved, for example to hide items, and another action afterwards.
class SavePrintButton : public BaseButton {
public:
    SavePrintButton(Page& page, Ptr<DTOSavePrintButton> record) : BaseButton(page, std::move(record)) {}
    void onButtonPressed() override;

protected:
    /// Returns the saved part of the screen. Neither the camera nor the zoom of the reader changes it.
    Rect getPrintRect() const;
};

/// A button that shares an image of a part of the page. Unlike the base class, it runs no actions before and
/// after that.
class FacebookButton : public SavePrintButton {
public:
    FacebookButton(Page& page, Ptr<DTOFacebookButton> record) : SavePrintButton(page, std::move(record)) {}
    void onButtonPressed() override;
};

/// A button that sends an image of a part of the page by e-mail.
class SendPrintButton : public BaseButton {
public:
    SendPrintButton(Page& page, Ptr<DTOSendPrintButton> record) : BaseButton(page, std::move(record)) {}
    void onButtonPressed() override;
};

/// A button that opens a new e-mail, for example to the book authors. An adult may have to answer a question
/// first (see `ParentGatedButton`).
class SendEmailButton : public ParentGatedButton {
public:
    SendEmailButton(Page& page, Ptr<DTOSendEmailButton> record)
        : ParentGatedButton(page, std::move(record)) {}
    void onSuccess() override;
};

} // namespace pagemoor
