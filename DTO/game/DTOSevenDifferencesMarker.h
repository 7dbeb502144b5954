#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOSevenDifferencesMarker : public DTOSprite {
    RECORD(DTOSevenDifferencesMarker, DTOSprite, "Seven Differences Marker")
    ACTION_ID(WhenFoundActionId, "When Found Action Id")
};

} // namespace pagemoor
