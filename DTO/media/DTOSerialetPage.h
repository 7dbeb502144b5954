#pragma once

#include "DTO/media/DTOSerialetBlockItem.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTOSerialetPage : public DTOSerialetBlockItem {
    RECORD(DTOSerialetPage, DTOSerialetBlockItem, "Serialet Page")
    FIELD(Ints, PageIndex, "Page Index List")
};

} // namespace pagemoor
