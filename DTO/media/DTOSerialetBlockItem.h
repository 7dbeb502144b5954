#pragma once

#include "DTO/widget/DTOBlockItem.h"

namespace pagemoor {

class DTOSerialetBlockItem : public DTOBlockItem {
    RECORD(DTOSerialetBlockItem, DTOBlockItem, "Serialet Block Item")
};

} // namespace pagemoor
