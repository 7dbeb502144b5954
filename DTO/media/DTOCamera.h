#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

class DTOCamera : public DTOPageItemContainer {
    RECORD(DTOCamera, DTOPageItemContainer, "Camera")
};

} // namespace pagemoor
