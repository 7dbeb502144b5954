#pragma once

#include "DTO/book/DTOProduct.h"

namespace pagemoor {

/// A book as its file begins. It differs from its base in name only.
class DTOBook : public DTOProduct {
    RECORD(DTOBook, DTOProduct, "Book")
};

} // namespace pagemoor
