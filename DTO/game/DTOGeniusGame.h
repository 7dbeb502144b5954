#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A game in which the reader repeats a melody. The melody becomes one note longer in each round.
class DTOGeniusGame : public DTOPageItemContainer {
    RECORD(DTOGeniusGame, DTOPageItemContainer, "Genius Game")
    ACTION_ID(BadGameID, "Bad Game Action ID")
    ACTION_ID(FairGameID, "Fair Game Action ID")
    ACTION_ID(GoodGameID, "Good Game Action ID")
    FIELD(int, GoodGameMoves, "Good Game Moves")        ///< the largest number of mistakes in a good game
    FIELD(int, FairGameMoves, "Fair Game Moves", 65535) ///< the largest number of mistakes in a fair game
    FIELD(float, TimeToStartGame, "Time To Start Game")
    FIELD(float, TimeToResetGame, "Time To Reset Game") ///< the pause after a mistake
    FIELD(float, LightUpDuration, "Light Up Duration", 0.3f)
    FIELD(float, LightOutDuration, "Light Out Duration", 0.3f)
    FIELD(float, LightOnDuration, "Light On Duration")
    ACTION_ID(OnFinishGame, "On Finish Game Id")
    ACTION_ID(OnFailSequence, "On Fail Sequence Id")
    OWNED(DTOGeniusSong, GeniusSong, "Song")
    LIST(DTOGeniusNote, Notes, "Notes")
    /// "Score Text Id" and "Round Text Id" only have an effect in books of version 1. When such a book is
    /// read, the texts with these ids become "Score Text" and "Round Text".
    FIELD(std::string, ScoreTextId, "Score Text Id")
    OWNED(DTOText, ScoreText, "Score Text")
    FIELD(bool, UsingScore, "Using Score") ///< without effect
    FIELD(std::string, RoundTextId, "Round Text Id")
    OWNED(DTOText, RoundText, "Round Text")
    FIELD(float, TimeToRestart, "Restart Sequence Time", 0.5f) ///< the pause between two rounds
    FIELD(bool, AllowPianoAfterEnd, "Allow Behave As Piano After End")
};

} // namespace pagemoor
