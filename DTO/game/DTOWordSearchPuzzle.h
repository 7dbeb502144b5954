#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A word search game, which the program does not support.
///
/// Compatibility: existing books contain such games. They behave like a plain container, and their own keys
/// have no effect.
class DTOWordSearchPuzzle : public DTOPageItemContainer {
    RECORD(DTOWordSearchPuzzle, DTOPageItemContainer, "Word Search Puzzle")
    LIST(DTOWordSearchPuzzleWord, WordList, "Word DTO List")
    FIELD(std::string, ActionOnFinish, "Action On Finish")
    FIELD(std::string, ActionOnWordFound, "Action On Word Found")
    FIELD(std::string, ActionOnError, "Action On Error")
    FIELD(bool, FindOnlyOrderedWords, "Find Only Ordered Words")
    FIELD(int, GridWidth, "Grid Width", 15)
    FIELD(int, GridHeight, "Grid Height", 15)
    FIELD(Color4, MarkerColor, "Marker Color", 0, 0, 0, 255)
    FIELD(Color4, RightColor, "Right Color", 0, 255, 0, 255)
    OWNED(DTORuntimeText, TextTemplate, "Text Template")
    OWNED(DTOWordSearchList, WordSearchList, "Word List Component")
    FIELD(bool, EnableInvertedWords, "Enable Inverted Words", true)
};

} // namespace pagemoor
