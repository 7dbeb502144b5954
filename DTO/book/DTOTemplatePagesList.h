#pragma once

#include "DTO/book/DTOBookList.h"

namespace pagemoor {

/// The indexes of the template pages of a book. This list is only needed if the pages are in separate files.
/// Each page in it must be a "Template Page".
class DTOTemplatePagesList : public DTOBookList {
    RECORD(DTOTemplatePagesList, DTOBookList, "Template Pages List")
    FIELD(Ints, TemplatePageIndex, "Template Pages")
};

} // namespace pagemoor
