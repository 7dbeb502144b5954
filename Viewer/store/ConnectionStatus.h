#pragma once

#include "DTO/store/DTOConnectionStatus.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/Sprite.h"
#include "services/shared/NetworkStatusInterface.h"

namespace pagemoor {

/// An item that shows one image while the device is online, and another image while the device is offline.
class ConnectionStatus : public PageItem, public IConnectionHandler, public PMEventListener {
public:
    ConnectionStatus(Page& page, Ptr<DTOConnectionStatus> record);

    void handleConnectionChanged(bool reachable) override;
    void onApplicationDidEnterForeground() override;

private:
    Ptr<engine::Sprite> addImage(const std::string& path);

    Ptr<engine::Sprite> connectedImage, disconnectedImage; ///< null if the book defines no such image
};

} // namespace pagemoor
