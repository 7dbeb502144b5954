#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Runs another action when the item collides with a certain other item.
class DTOActionOnCollides : public DTOAction {
    RECORD(DTOActionOnCollides, DTOAction, "On Collides")
    ID_OF(DTOPageItem, CollidedObjectId, "Collided Object Id")
    ID_OF(DTOAction, OnCollidesActionId, "On Collides Action Id")
    FIELD(std::string, CollidesWithSoftBody, "Colliding with soft body") ///< without effect
    NEEDS("Collided Object Id")
    NEEDS("On Collides Action Id")
};

} // namespace pagemoor
