#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A layer between an open popup and the page. It keeps the reader from touching the page. The layer always
/// covers the whole screen, so its position and size have no effect.
class DTOPMModalLayer : public DTOSprite {
    RECORD(DTOPMModalLayer, DTOSprite, "PM Modal Layer")
};

} // namespace pagemoor
