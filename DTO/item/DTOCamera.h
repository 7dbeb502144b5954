#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A camera that moves over the page, from one "Camera Frame" to the next. If the reader continues to a block
/// without a camera, the view stays as the last camera has left it.
class DTOCamera : public DTOPageItemContainer {
    RECORD(DTOCamera, DTOPageItemContainer, "Camera")
};

} // namespace pagemoor
