#pragma once

#include "DTO/book/DTOPage.h"

namespace pagemoor {

/// A cover page. It has no buttons for turning the page.
class DTOBookCover : public DTOPage {
    RECORD(DTOBookCover, DTOPage, "Book Cover")
};

} // namespace pagemoor
