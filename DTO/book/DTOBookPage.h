#pragma once

#include "DTO/book/DTOPage.h"

namespace pagemoor {

/// An ordinary page.
class DTOBookPage : public DTOPage {
    RECORD(DTOBookPage, DTOPage, "Book Page")
};

} // namespace pagemoor
