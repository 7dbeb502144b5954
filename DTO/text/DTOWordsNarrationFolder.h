#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The folder with the sounds of certain words.
class DTOWordsNarrationFolder : public DTOPageItem {
    RECORD(DTOWordsNarrationFolder, DTOPageItem, "Words File Path")
    FIELD(std::string, WordNarrationFolder, "Word Narration Folder")
    FIELD(Ints, WordIndexes, "Word Indexes")
};

} // namespace pagemoor
