#pragma once

#include "DTO/item/DTOShape.h"

namespace pagemoor {

/// A shape from one of the "Shape File Paths" of the page. "Shape Name" selects the shape in the file.
class DTOShapeFromCache : public DTOShape {
    RECORD(DTOShapeFromCache, DTOShape, "Shape From Cache")
    FIELD(std::string, ShapeName, "Shape Name")
};

} // namespace pagemoor
