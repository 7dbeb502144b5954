#pragma once

#include "DTO/media/DTOSerialetBlockItem.h"

namespace pagemoor {

class DTOSerialetPage : public DTOSerialetBlockItem {
    RECORD(DTOSerialetPage, DTOSerialetBlockItem, "Serialet Page")
    FIELD(Ints, PageIndex, "Page Index List")
};

} // namespace pagemoor
