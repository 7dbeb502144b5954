#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Moves over its items from frame to frame.
class DTOCamera : public DTOPageItemContainer {
    RECORD(DTOCamera, DTOPageItemContainer, "Camera")
};

} // namespace pagemoor
