#pragma once

#include "DTO/item/DTOShape.h"

namespace pagemoor {

/// A shape of the page's physics files, by its name.
class DTOShapeFromCache : public DTOShape {
    RECORD(DTOShapeFromCache, DTOShape, "Shape From Cache")
    FIELD(std::string, ShapeName, "Shape Name")
};

} // namespace pagemoor
