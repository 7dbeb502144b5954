#pragma once

#include "DTO/game/DTOSpriteFactory.h"

namespace pagemoor {

/// A game in which the reader taps crawling bugs for up to one minute.
class DTOBugKillingGame : public DTOSpriteFactory {
    RECORD(DTOBugKillingGame, DTOSpriteFactory, "Bug Killing Game")
    OWNED(DTOBadBug, DtoBadBugSprite, "Sprite Bad Bug")
    OWNED(DTOGoodBug, DtoGoodBugSprite, "Sprite Good Bug")
    OWNED(DTOBigBadBug, DtoBigBadBugSprite, "Sprite Big Bad Bug")
    OWNED(DTOBigGoodBug, DtoBigGoodBugSprite, "Sprite Big Good Bug")
    /// The ids of two texts on the page. Both keys contain numbers, so use texts with an "Id" such as "12".
    FIELD(int, ScoreTextId, "Score Text Id")
    FIELD(int, TimeTextId, "Time Text Id")

public:
    /// The ids of the actions that the game runs when it ends.
    static constexpr const char* endActionIds[] = {"ActionShowTimeOut", "GameEndedSoundEffect"};
};

} // namespace pagemoor
