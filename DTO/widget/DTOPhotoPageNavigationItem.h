#pragma once

#include "DTO/widget/DTOPageNavigationItem.h"

namespace pagemoor {

/// A button that opens a page on which the reader takes photos ("Photo Page"). The button is inactive if the
/// device has no camera.
class DTOPhotoPageNavigationItem : public DTOPageNavigationItem {
    RECORD(DTOPhotoPageNavigationItem, DTOPageNavigationItem, "Photo Page Navigation")
};

} // namespace pagemoor
