#pragma once

#include "DTO/media/DTOBonjourClient.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

class TextBox;

/// Hears how a transfer from another device goes.
class BonjourClientDelegate {
public:
    virtual ~BonjourClientDelegate() = default;
    virtual void onTransferStarted() = 0;
    virtual void onTransferFinished() = 0;
    virtual void onTransfer(float progress) = 0;
};

/// Asks for the address of another device in the same network, and for its books. A level meter among the
/// items shows how far they have come.
class BonjourClient : public PageItemContainer, public BonjourClientDelegate {
public:
    BonjourClient(Page& page, Ptr<DTOBonjourClient> dto);

    void onOK();
    void onTransferStarted() override;
    void onTransferFinished() override;
    void onTransfer(float progress) override;

private:
    void startTransference();
    /// 0 for what is no address.
    unsigned long getAddress() const;

    Ptr<TextBox> text;
};

} // namespace pagemoor
