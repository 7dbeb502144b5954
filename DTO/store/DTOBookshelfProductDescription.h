#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

class DTOBookshelfProductDescription : public DTOPageItemContainer {
    RECORD(DTOBookshelfProductDescription, DTOPageItemContainer, "BS Product Description")
    OWNED(DTOPMScrollContainer, TextContainer, "Text Container")
    FIELD(std::string, TextId, "Text Id")
};

} // namespace pagemoor
