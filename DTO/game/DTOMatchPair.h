#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Two sprites that the reader must find as a pair in a "Match Pairs Game".
class DTOMatchPair : public DTOPageItem {
    RECORD(DTOMatchPair, DTOPageItem, "Match Pair")
    OWNED(DTOSprite, Sprite1, "Sprite 1")
    OWNED(DTOSprite, Sprite2, "Sprite 2")
    ACTION_ID(ClickId, "On Click Action Id")
    ACTION_ID(MatchedId, "On Match Success Action Id")
};

} // namespace pagemoor
