#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

class DTOItemGroup : public DTOPageItemContainer {
    RECORD(DTOItemGroup, DTOPageItemContainer, "Item Group")
};

} // namespace pagemoor
