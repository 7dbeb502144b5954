#pragma once

#include "DTO/book/DTOBookList.h"

namespace pagemoor {

class DTOFontDefinitionList : public DTOBookList {
    RECORD(DTOFontDefinitionList, DTOBookList, "Font Definition List")
    LIST(DTOFontDefinition, FontDefinitions, "Font Definitions")
};

} // namespace pagemoor
