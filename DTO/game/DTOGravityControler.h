#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Items whose bodies a lever switches on and off.
class DTOGravityControler : public DTOPageItemContainer {
    RECORD(DTOGravityControler, DTOPageItemContainer, "Gravity Controler")
    OWNED(DTOGravityLever, Lever, "Gravity Lever Member")

public:
    /// It is the lever that is touched, so the lever takes them.
    std::vector<Ptr<DTOAction>> copyActions(const DTOPageItem& source) override;
};

} // namespace pagemoor
