#pragma once

#include "DTO/book/DTOBookList.h"

namespace pagemoor {

/// The fonts of a book. Texts refer to a font by its "Id".
class DTOFontDefinitionList : public DTOBookList {
    RECORD(DTOFontDefinitionList, DTOBookList, "Font Definition List")
    LIST(DTOFontDefinition, FontDefinitions, "Font Definitions")
};

} // namespace pagemoor
