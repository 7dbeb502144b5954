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
    explicit SavePrintButton(Ptr<DTOSavePrintButton> dto) : BaseButton(std::move(dto)) {}
    static Ptr<SavePrintButton> createWithDTO(Ptr<DTOSavePrintButton> dto) {
        return make<SavePrintButton>(std::move(dto));
    }
    void onButtonPressed() override;

protected:
    /// In world points.
    Rect getPrintRect() const;

private:
    void print();
};

/// Takes the picture of the screen as it is, to be shared.
class FacebookButton : public SavePrintButton {
public:
    explicit FacebookButton(Ptr<DTOFacebookButton> dto) : SavePrintButton(std::move(dto)) {}
    static Ptr<FacebookButton> createWithDTO(Ptr<DTOFacebookButton> dto) {
        return make<FacebookButton>(std::move(dto));
    }
    void onButtonPressed() override;
};

/// Sends a picture of a part of the screen.
class SendPrintButton : public BaseButton {
public:
    explicit SendPrintButton(Ptr<DTOSendPrintButton> dto) : BaseButton(std::move(dto)) {}
    static Ptr<SendPrintButton> createWithDTO(Ptr<DTOSendPrintButton> dto) {
        return make<SendPrintButton>(std::move(dto));
    }
    void onButtonPressed() override;
};

/// Lets an adult write to the makers of the book.
class SendEmailButton : public LockedButton {
public:
    explicit SendEmailButton(Ptr<DTOSendEmailButton> dto) : LockedButton(std::move(dto)) {}
    static Ptr<SendEmailButton> createWithDTO(Ptr<DTOSendEmailButton> dto) {
        return make<SendEmailButton>(std::move(dto));
    }
    void onSuccess() override;
};

} // namespace pagemoor
