/*
 * Keeps two overlaid images in step with the network: both start hidden, and each later check or
 * notification shows one and hides the other.
 */
#include "Viewer/store/ConnectionStatus.h"

#include "services/shared/PMResourceManager.h"

namespace pagemoor {

ConnectionStatus::ConnectionStatus(Page& page, Ptr<DTOConnectionStatus> record)
    : PageItem(page, record), connectedImage(addImage(record->getConnectedImagePath())),
      disconnectedImage(addImage(record->getDisconnectedImagePath())) {
    auto& network = NetworkStatusInterface::sharedInstance();
    network.registerForNotification(this);
    // The first check is scheduled because a notification reports only changes, so without it
    // neither image would appear until the next one.
    scheduleOnce("checkConnectionOnCreate", 0,
                 [this, &network](float) { handleConnectionChanged(network.isReachable()); });
}

Ptr<engine::Sprite> ConnectionStatus::addImage(const std::string& path) {
    auto image = PMResourceManager::spriteFromFileOrSpriteSheet(path);
    if (!image) return nullptr;
    image->setVisible(false);
    image->setAnchorPoint({0, 0});
    addChild(image);
    // The image added last sets the size. If both exist, that is the disconnected one; a missing
    // image leaves the size as it was.
    setContentSize(image->boundingBox().size);
    return image;
}

void ConnectionStatus::handleConnectionChanged(bool reachable) {
    if (connectedImage) connectedImage->setVisible(reachable);
    if (disconnectedImage) disconnectedImage->setVisible(!reachable);
}

void ConnectionStatus::onApplicationDidEnterForeground() {
    handleConnectionChanged(NetworkStatusInterface::sharedInstance().isReachable());
}

} // namespace pagemoor
