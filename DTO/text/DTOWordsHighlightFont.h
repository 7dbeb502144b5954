#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The fonts of certain words while and after they are read.
class DTOWordsHighlightFont : public DTOPageItem {
    RECORD(DTOWordsHighlightFont, DTOPageItem, "Words Highlight Font")
    FIELD(std::string, HighlightFont, "Word Highlight Font")
    FIELD(std::string, AfterReadingFont, "Word After Reading")
    FIELD(Ints, WordIndexes, "Word Indexes")
};

} // namespace pagemoor
