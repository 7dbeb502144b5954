#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// Lies below a popup and keeps touches from the page.
class DTOPMModalLayer : public DTOSprite {
    RECORD(DTOPMModalLayer, DTOSprite, "PM Modal Layer")
};

} // namespace pagemoor
