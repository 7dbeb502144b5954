#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTODot : public DTOPageItem {
    RECORD(DTODot, DTOPageItem, "Dot")
    FIELD(float, CircleRadius, "Circle Radius")
    FIELD(Strings, ConnectDotsId, "Connected Dots Ids")
    ACTION_ID(ActionOnDotConnected, "Action On Dot Connected")
    FIELD(bool, IsMandatory, "Is Mandatory", true) ///< without effect
};

} // namespace pagemoor
