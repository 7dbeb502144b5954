#pragma once

#include "DTO/item/DTOShape.h"

namespace pagemoor {

class DTOShapeBoundingBox : public DTOShape {
    RECORD(DTOShapeBoundingBox, DTOShape, "Bounding Box")
};

} // namespace pagemoor
