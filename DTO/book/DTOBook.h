#pragma once

#include "DTO/book/DTOProduct.h"

namespace pagemoor {

class DTOBook : public DTOProduct {
    RECORD(DTOBook, DTOProduct, "Book")
};

} // namespace pagemoor
