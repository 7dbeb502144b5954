#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Moves over the page, from one of its frames to the next.
class DTOCamera : public DTOPageItemContainer {
    RECORD(DTOCamera, DTOPageItemContainer, "Camera")
};

} // namespace pagemoor
