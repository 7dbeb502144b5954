#pragma once

#include "DTO/book/DTOBookList.h"

namespace pagemoor {

/// The fonts of a book, which texts name.
class DTOFontDefinitionList : public DTOBookList {
    RECORD(DTOFontDefinitionList, DTOBookList, "Font Definition List")
    LIST(DTOFontDefinition, FontDefinitions, "Font Definitions")
};

} // namespace pagemoor
