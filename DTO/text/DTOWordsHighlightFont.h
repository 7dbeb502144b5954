#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOWordsHighlightFont : public DTOPageItem {
    RECORD(DTOWordsHighlightFont, DTOPageItem, "Words Highlight Font")
    FIELD(std::string, HighlightFont, "Word Highlight Font")
    FIELD(std::string, AfterReadingFont, "Word After Reading")
    FIELD(Ints, WordIndexes, "Word Indexes")
};

} // namespace pagemoor
