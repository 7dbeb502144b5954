#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The folder with the sounds of certain words. The words after them use this folder too. This only works for
/// words with a bitmap font (".fnt").
class DTOWordsNarrationFolder : public DTOPageItem {
    RECORD(DTOWordsNarrationFolder, DTOPageItem, "Words File Path")
    FIELD(std::string, WordNarrationFolder, "Word Narration Folder")
    /// The numbers of the words. Spaces count too: the first word has the number 1, the second word the
    /// number 3.
    FIELD(Ints, WordIndexes, "Word Indexes")
};

} // namespace pagemoor
