#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A dot that the reader connects with other dots. The position of a dot is always relative to the page, even
/// if the picture with the dots is inside a container.
class DTODot : public DTOPageItem {
    RECORD(DTODot, DTOPageItem, "Dot")
    FIELD(float, CircleRadius, "Circle Radius") ///< the radius of the area that reacts to the finger
    /// The dots from which the reader can draw a line to this dot. To allow both directions, both dots must
    /// name each other.
    IDS_OF(DTOPageItem, ConnectDotsId, "Connected Dots Ids")
    ACTION_ID(ActionOnDotConnected, "Action On Dot Connected")
    FIELD(bool, IsMandatory, "Is Mandatory", true) ///< without effect
};

} // namespace pagemoor
