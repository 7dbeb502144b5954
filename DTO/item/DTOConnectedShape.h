#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The outline of an item, or of one part of the item if its image has several separate parts. The outline is
/// either a single polygon ("Edges"), or is divided into several polygons ("8 Sides Polygon").
class DTOConnectedShape : public DTO {
    RECORD(DTOConnectedShape, DTO, "Connected Shape")
    FIELD(Points, Edges, "Edges")
    LIST(DTOConnectedShape, Polygon, "8 Sides Polygon")
    /// Must be "2.0". Otherwise, the program replaces outlines that were entered by hand.
    FIELD(std::string, Version, "Version", "1.0")
};

} // namespace pagemoor
