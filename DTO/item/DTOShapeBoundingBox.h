#pragma once

#include "DTO/item/DTOShape.h"

namespace pagemoor {

/// The rectangle around the item.
class DTOShapeBoundingBox : public DTOShape {
    RECORD(DTOShapeBoundingBox, DTOShape, "Bounding Box")
};

} // namespace pagemoor
