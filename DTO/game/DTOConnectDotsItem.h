#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOConnectDotsItem : public DTOSprite {
    RECORD(DTOConnectDotsItem, DTOSprite, "Connect Dots Item")
};

} // namespace pagemoor
