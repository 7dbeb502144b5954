#pragma once

#include "DTO/item/DTOPath.h"

namespace pagemoor {

/// Compatibility: existing books contain records of this class. They have no effect.
class DTOReferenceItemsPath : public DTOPath {
    RECORD(DTOReferenceItemsPath, DTOPath, "Reference Items Path")
    FIELD(Strings, RefItems, "Reference Items Ids")
};

} // namespace pagemoor
