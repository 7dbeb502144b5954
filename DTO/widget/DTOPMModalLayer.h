#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// Lies below a popup and keeps touches from the page. It covers the screen, whatever its place and size are;
/// only its picture counts.
class DTOPMModalLayer : public DTOSprite {
    RECORD(DTOPMModalLayer, DTOSprite, "PM Modal Layer")
};

} // namespace pagemoor
