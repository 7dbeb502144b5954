#pragma once

#include "DTO/book/DTOBookList.h"

namespace pagemoor {

/// The paths of the page files of a book, in the order of the pages.
class DTOFilePathPageList : public DTOBookList {
    RECORD(DTOFilePathPageList, DTOBookList, "File Path Page List")
    LIST(DTOFilePathPage, FilePathsPages, "Pages File Paths")

public:
    int size() const { return int(fieldFilePathsPages.size()); }
    void clear() { fieldFilePathsPages.clear(); }
    Strings getFilePathsPagesStr() const;
};

} // namespace pagemoor
