#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The fonts of certain words while and after they are read. This only works for words with a bitmap font
/// (".fnt").
class DTOWordsHighlightFont : public DTOPageItem {
    RECORD(DTOWordsHighlightFont, DTOPageItem, "Words Highlight Font")
    FIELD(std::string, HighlightFont, "Word Highlight Font")
    FIELD(std::string, AfterReadingFont, "Word After Reading")
    /// The numbers of the words. Spaces count too: the first word has the number 1, the second word the
    /// number 3.
    FIELD(Ints, WordIndexes, "Word Indexes")
};

} // namespace pagemoor
