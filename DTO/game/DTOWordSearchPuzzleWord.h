/*
 * A word in a word search puzzle, stored as a sprite without extra keys.
 */
#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOWordSearchPuzzleWord : public DTOSprite {
    RECORD(DTOWordSearchPuzzleWord, DTOSprite, "Word Search Puzzle Word")
};

} // namespace pagemoor
