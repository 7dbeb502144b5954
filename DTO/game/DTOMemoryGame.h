#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A game in which the reader turns over two cards at a time to find equal pairs.
class DTOMemoryGame : public DTOPageItemContainer {
    RECORD(DTOMemoryGame, DTOPageItemContainer, "Memory Game")
    LIST(DTOMemoryCard, MemoryCards, "Memory Cards Container")
    NEEDS("Memory Cards Container")
    FIELD(Points, CardPositions, "Cards Positions")
    /// "Moves Text Id" and "Time Text Id" only have an effect in books of version 1. When such a book is
    /// read, the texts with these ids become "Moves Text" and "Time Text".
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
    FIELD(int, GoodGameMoves, "Good Game Moves") ///< the largest number of moves in a good game
    FIELD(int, FairGameMoves, "Fair Game Moves") ///< the largest number of moves in a fair game
};

} // namespace pagemoor
