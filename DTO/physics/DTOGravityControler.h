#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Items whose bodies a lever switches on and off.
class DTOGravityControler : public DTOPageItemContainer {
    RECORD(DTOGravityControler, DTOPageItemContainer, "Gravity Controler")
    OWNED(DTOGravityLever, Lever, "Gravity Lever Member")
};

} // namespace pagemoor
