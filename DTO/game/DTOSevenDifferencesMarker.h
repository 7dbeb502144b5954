#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A sprite that runs an action when a difference is found. The first marker belongs to the first of the
/// "Difference Spots", the second marker to the second one, and so on.
class DTOSevenDifferencesMarker : public DTOSprite {
    RECORD(DTOSevenDifferencesMarker, DTOSprite, "Seven Differences Marker")
    ACTION_ID(WhenFoundActionId, "When Found Action Id")
};

} // namespace pagemoor
