#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTOWordSearchList : public DTOPageItemContainer {
    RECORD(DTOWordSearchList, DTOPageItemContainer, "Word Search List")
    OWNED(DTORuntimeText, TextTemplate, "Text Template")
    FIELD(int, WordPadding, "Word Padding")
    FIELD(std::string, ActionOnWordFound, "Action On Word Found")
    FIELD(bool, UseOnlyText, "Use Only Text", true)
};

} // namespace pagemoor
