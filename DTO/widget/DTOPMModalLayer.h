#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOPMModalLayer : public DTOSprite {
    RECORD(DTOPMModalLayer, DTOSprite, "PM Modal Layer")
};

} // namespace pagemoor
