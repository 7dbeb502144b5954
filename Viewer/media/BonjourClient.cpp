#include "Viewer/media/BonjourClient.h"

#include "Viewer/control/TextBox.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/window/PowerGraph.h"
#include "platform/android/Facades.h"
#include "utility/Network.h"

namespace pagemoor {

BonjourClient::BonjourClient(Page& page, Ptr<DTOBonjourClient> record) : PageItemContainer(page, record) {
    if (record->getOK()) {
        auto button = make<BaseButton>(getPage(), record->getOK());
        button->setCallback(this, &BonjourClient::onOK);
        addItem(button);
    }
    if (record->getText()) addItem(addressBox = make<TextBox>(getPage(), record->getText()));
}

unsigned long BonjourClient::getAddress() const {
    return addressBox ? kiv::network::Ip(addressBox->getValue()).getAddress() : 0;
}

void BonjourClient::onOK() {
    if (getAddress() != 0) scheduleOnce("start", 0, [this](float) { startTransference(); });
}

void BonjourClient::startTransference() { WifiTransferInterface::sharedInstance().start(this, getAddress()); }

void BonjourClient::onTransferStarted() {
    runActionById(getDTOAs<DTOBonjourClient>()->getActionOnTransferStarted());
}

void BonjourClient::onTransferFinished() {
    runActionById(getDTOAs<DTOBonjourClient>()->getActionOnTransferFinished());
}

void BonjourClient::onTransfer(float progress) {
    for (const auto& item : getItems())
        if (auto* meter = dynamic_cast<PowerGraph*>(item.get())) return meter->setPower(progress);
}

} // namespace pagemoor
