#pragma once

#include "DTO/item/DTOShape.h"

namespace pagemoor {

/// A rectangular shape with the size of the item.
class DTOShapeBoundingBox : public DTOShape {
    RECORD(DTOShapeBoundingBox, DTOShape, "Bounding Box")
};

} // namespace pagemoor
