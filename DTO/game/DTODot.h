#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTODot : public DTOPageItem {
    RECORD(DTODot, DTOPageItem, "Dot")
    FIELD(float, CircleRadius, "Circle Radius")
    IDS_OF(DTOPageItem, ConnectDotsId, "Connected Dots Ids")
    ACTION_ID(ActionOnDotConnected, "Action On Dot Connected")
    FIELD(bool, IsMandatory, "Is Mandatory", true) ///< without effect
};

} // namespace pagemoor
