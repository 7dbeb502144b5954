#pragma once

#include "DTO/book/DTOBookList.h"

namespace pagemoor {

/// The indexes of the template pages of a book.
class DTOTemplatePagesList : public DTOBookList {
    RECORD(DTOTemplatePagesList, DTOBookList, "Template Pages List")
    FIELD(Ints, TemplatePageIndex, "Template Pages")
};

} // namespace pagemoor
