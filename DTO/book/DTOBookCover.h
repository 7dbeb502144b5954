#pragma once

#include "DTO/book/DTOPage.h"

namespace pagemoor {

class DTOBookCover : public DTOPage {
    RECORD(DTOBookCover, DTOPage, "Book Cover")
};

} // namespace pagemoor
