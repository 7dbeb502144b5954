#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

class DTOBookshelfProductDescription : public DTOPageItemContainer {
    RECORD(DTOBookshelfProductDescription, DTOPageItemContainer, "BS Product Description")
    OWNED(DTOPMScrollContainer, TextContainer, "Text Container")
    ID_OF(DTOPageItem, TextId, "Text Id")
};

} // namespace pagemoor
