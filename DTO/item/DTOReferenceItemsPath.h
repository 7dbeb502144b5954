#pragma once

#include "DTO/item/DTOPath.h"

namespace pagemoor {

class DTOReferenceItemsPath : public DTOPath {
    RECORD(DTOReferenceItemsPath, DTOPath, "Reference Items Path")
    FIELD(Strings, RefItems, "Reference Items Ids")
};

} // namespace pagemoor
