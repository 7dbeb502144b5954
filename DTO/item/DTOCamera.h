#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A camera that moves over the page, from one "Camera Frame" to the next.
class DTOCamera : public DTOPageItemContainer {
    RECORD(DTOCamera, DTOPageItemContainer, "Camera")
};

} // namespace pagemoor
