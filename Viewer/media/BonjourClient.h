#pragma once

#include "DTO/media/DTOBonjourClient.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

class TextBox;

/// Receives the progress of a transfer from another device.
class BonjourClientDelegate {
public:
    virtual ~BonjourClientDelegate() = default;
    virtual void onTransferStarted() = 0;
    virtual void onTransferFinished() = 0;
    virtual void onTransfer(float progress) = 0;
};

/// An item with a text box, in which the reader enters the address of another device to copy books from it.
///
/// Compatibility: existing books contain this item. The program shows the item, but does not transfer any
/// books.
class BonjourClient : public PageItemContainer, public BonjourClientDelegate {
public:
    BonjourClient(Page& page, Ptr<DTOBonjourClient> record);

    void onOK();
    void onTransferStarted() override;
    void onTransferFinished() override;
    void onTransfer(float progress) override;

private:
    void startTransference();
    /// Returns the address that the reader has entered, or 0 if it is not valid.
    unsigned long getAddress() const;

    Ptr<TextBox> addressBox;
};

} // namespace pagemoor
