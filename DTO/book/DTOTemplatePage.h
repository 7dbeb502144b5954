#pragma once

#include "DTO/book/DTOBookPage.h"

namespace pagemoor {

/// A template page. Its items appear on every page of the book.
class DTOTemplatePage : public DTOBookPage {
    RECORD(DTOTemplatePage, DTOBookPage, "Template Page")
};

} // namespace pagemoor
