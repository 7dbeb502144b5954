#pragma once

#include "DTO/book/DTOBookList.h"

namespace pagemoor {

/// Which pages are templates.
class DTOTemplatePagesList : public DTOBookList {
    RECORD(DTOTemplatePagesList, DTOBookList, "Template Pages List")
    FIELD(Ints, TemplatePageIndex, "Template Pages")
};

} // namespace pagemoor
