#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A container with a lever that turns gravity on and off. While gravity is on, the items in the container
/// fall. When it is turned off, they return to their original positions. Their rotation then becomes 0.
class DTOGravityControler : public DTOPageItemContainer {
    RECORD(DTOGravityControler, DTOPageItemContainer, "Gravity Controler")
    OWNED(DTOGravityLever, Lever, "Gravity Lever Member")

public:
    /// Copies the actions to the lever, because the reader touches the lever and not the container.
    std::vector<Ptr<DTOAction>> copyActions(const DTOPageItem& source) override;
};

} // namespace pagemoor
