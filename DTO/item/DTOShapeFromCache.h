#pragma once

#include "DTO/item/DTOShape.h"

namespace pagemoor {

/// A shape that is defined by name in one of the page's "Shape File Paths".
class DTOShapeFromCache : public DTOShape {
    RECORD(DTOShapeFromCache, DTOShape, "Shape From Cache")
    FIELD(std::string, ShapeName, "Shape Name")
};

} // namespace pagemoor
