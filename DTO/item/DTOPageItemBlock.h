#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

class DTOPageItemBlock : public DTOPageItemContainer {
    RECORD(DTOPageItemBlock, DTOPageItemContainer, "Page Item Block")
    FIELD(int, CurrentBlockIndex, "Current Block Index")
    FIELD(bool, LoadOnlyOneBlock, "Load Only One Block")
};

} // namespace pagemoor
