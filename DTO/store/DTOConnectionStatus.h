#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Shows whether the store can be reached.
class DTOConnectionStatus : public DTOPageItem {
    RECORD(DTOConnectionStatus, DTOPageItem, "Connection Status")
    FIELD(std::string, ConnectedImagePath, "Connected Image Path")
    FIELD(std::string, DisconnectedImagePath, "Disconnected Image Path")
};

} // namespace pagemoor
