#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A scrollable text with the name, the subtitle and the description of a title.
class DTOBookshelfProductDescription : public DTOPageItemContainer {
    RECORD(DTOBookshelfProductDescription, DTOPageItemContainer, "BS Product Description")
    OWNED(DTOPMScrollContainer, TextContainer, "Text Container")
    ID_OF(DTOPageItem, TextId, "Text Id") ///< the id of a text inside the "Text Container"
};

} // namespace pagemoor
