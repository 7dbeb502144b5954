#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Cards to turn in pairs.
class DTOMemoryGame : public DTOPageItemContainer {
    RECORD(DTOMemoryGame, DTOPageItemContainer, "Memory Game")
    LIST(DTOMemoryCard, MemoryCards, "Memory Cards Container")
    FIELD(Points, CardPositions, "Cards Positions")
    FIELD(std::string, MovesTextId, "Moves Text Id")
    FIELD(std::string, TimeTextId, "Time Text Id")
    OWNED(DTOText, MovesText, "Moves Text")
    OWNED(DTOText, TimeText, "Time Text")
    ACTION_ID(ClickId, "On Click Action Id")
    ACTION_ID(OpenedId, "On Opened Sucess Action Id")
    ACTION_ID(OpenedFailId, "On Opened Fail Action Id")
    ACTION_ID(FinishedId, "On Finished Game Action Id")
    ACTION_ID(BadGameID, "Bad Game Action ID")
    ACTION_ID(FairGameID, "Fair Game Action ID")
    ACTION_ID(GoodGameID, "Good Game Action ID")
    FIELD(int, GoodGameMoves, "Good Game Moves")
    FIELD(int, FairGameMoves, "Fair Game Moves")
};

} // namespace pagemoor
