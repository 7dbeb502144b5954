#pragma once

#include "DTO/item/DTOPath.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTOReferenceItemsPath : public DTOPath {
    RECORD(DTOReferenceItemsPath, DTOPath, "Reference Items Path")
    FIELD(Strings, RefItems, "Reference Items Ids")
};

} // namespace pagemoor
