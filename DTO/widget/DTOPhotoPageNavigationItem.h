#pragma once

#include "DTO/widget/DTOPageNavigationItem.h"

namespace pagemoor {

class DTOPhotoPageNavigationItem : public DTOPageNavigationItem {
    RECORD(DTOPhotoPageNavigationItem, DTOPageNavigationItem, "Photo Page Navigation")
};

} // namespace pagemoor
