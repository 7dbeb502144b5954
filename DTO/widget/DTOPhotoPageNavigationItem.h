#pragma once

#include "DTO/widget/DTOPageNavigationItem.h"

namespace pagemoor {

/// A button that opens a page on which the reader takes photos ("Photo Page"). It works like a "Page
/// Navigation".
class DTOPhotoPageNavigationItem : public DTOPageNavigationItem {
    RECORD(DTOPhotoPageNavigationItem, DTOPageNavigationItem, "Photo Page Navigation")
};

} // namespace pagemoor
