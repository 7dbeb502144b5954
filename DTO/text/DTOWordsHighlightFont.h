#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The font of some words while they are read.
class DTOWordsHighlightFont : public DTOPageItem {
    RECORD(DTOWordsHighlightFont, DTOPageItem, "Words Highlight Font")
    FIELD(std::string, HighlightFont, "Word Highlight Font")
    FIELD(std::string, AfterReadingFont, "Word After Reading")
    FIELD(Ints, WordIndexes, "Word Indexes")
};

} // namespace pagemoor
