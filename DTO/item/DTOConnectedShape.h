#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A polygon, or several that make up one outline.
class DTOConnectedShape : public DTO {
    RECORD(DTOConnectedShape, DTO, "Connected Shape")
    FIELD(Points, Edges, "Edges")
    LIST(DTOConnectedShape, Polygon, "8 Sides Polygon")
    FIELD(std::string, Version, "Version", "1.0")
};

} // namespace pagemoor
