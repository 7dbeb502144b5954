#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Compatibility: existing books contain items of this class. They behave like a plain container, and their
/// own keys have no effect.
class DTOWordSearchList : public DTOPageItemContainer {
    RECORD(DTOWordSearchList, DTOPageItemContainer, "Word Search List")
    OWNED(DTORuntimeText, TextTemplate, "Text Template")
    FIELD(int, WordPadding, "Word Padding")
    FIELD(std::string, ActionOnWordFound, "Action On Word Found")
    FIELD(bool, UseOnlyText, "Use Only Text", true)
};

} // namespace pagemoor
