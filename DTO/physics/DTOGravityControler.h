#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

class DTOGravityControler : public DTOPageItemContainer {
    RECORD(DTOGravityControler, DTOPageItemContainer, "Gravity Controler")
    OWNED(DTOGravityLever, Lever, "Gravity Lever Member")
};

} // namespace pagemoor
