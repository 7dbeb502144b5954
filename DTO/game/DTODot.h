#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Its place is one on the page, whatever the picture lies in that is drawn on, and however that moves.
class DTODot : public DTOPageItem {
    RECORD(DTODot, DTOPageItem, "Dot")
    FIELD(float, CircleRadius, "Circle Radius")
    IDS_OF(DTOPageItem, ConnectDotsId, "Connected Dots Ids")
    ACTION_ID(ActionOnDotConnected, "Action On Dot Connected")
    FIELD(bool, IsMandatory, "Is Mandatory", true) ///< without effect
};

} // namespace pagemoor
