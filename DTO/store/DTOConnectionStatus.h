#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An item that shows one image while the device is online, and another one while it is offline.
class DTOConnectionStatus : public DTOPageItem {
    RECORD(DTOConnectionStatus, DTOPageItem, "Connection Status")
    FIELD(std::string, ConnectedImagePath, "Connected Image Path")
    FIELD(std::string, DisconnectedImagePath, "Disconnected Image Path")

public:
    bool hasAnchorPoint() const override { return true; }
};

} // namespace pagemoor
