#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A part of the outline of an item. It consists of one polygon ("Edges"), or of several polygons ("8 Sides
/// Polygon").
class DTOConnectedShape : public DTO {
    RECORD(DTOConnectedShape, DTO, "Connected Shape")
    FIELD(Points, Edges, "Edges")
    LIST(DTOConnectedShape, Polygon, "8 Sides Polygon")
    FIELD(std::string, Version, "Version", "1.0")
};

} // namespace pagemoor
