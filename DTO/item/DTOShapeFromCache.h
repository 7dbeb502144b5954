#pragma once

#include "DTO/item/DTOShape.h"

namespace pagemoor {

class DTOShapeFromCache : public DTOShape {
    RECORD(DTOShapeFromCache, DTOShape, "Shape From Cache")
    FIELD(std::string, ShapeName, "Shape Name")
};

} // namespace pagemoor
