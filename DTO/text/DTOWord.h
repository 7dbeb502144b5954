#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The base class of words in a text.
class DTOWord : public DTOPageItem {
    RECORD(DTOWord, DTOPageItem, "Word")
    FIELD(std::string, FolderPath, "Words Sound Folder Path")
    FIELD(float, FontScale, "Font Scale", 1)
};

} // namespace pagemoor
