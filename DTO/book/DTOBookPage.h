#pragma once

#include "DTO/book/DTOPage.h"

namespace pagemoor {

/// An ordinary page, with buttons for turning the page.
class DTOBookPage : public DTOPage {
    RECORD(DTOBookPage, DTOPage, "Book Page")
};

} // namespace pagemoor
