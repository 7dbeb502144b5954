#pragma once

#include "DTO/book/DTOProduct.h"

namespace pagemoor {

/// The class of the top-level record of a book file. It adds no fields to its base class.
class DTOBook : public DTOProduct {
    RECORD(DTOBook, DTOProduct, "Book")
};

} // namespace pagemoor
