#pragma once

#include "DTO/physics/DTOBehavior.h"

namespace pagemoor {

/// Notices when it is hit, but stops nobody.
class DTOImmaterialBody : public DTOBehavior {
    RECORD(DTOImmaterialBody, DTOBehavior, "Immaterial Body")
    ACTION_IDS(ActionsIdOnCollide, "On Collides Action Ids")
    FIELD(bool, IsPhysicsOn, "Is Physics On", true)

public:
    const char* getTypeDescription() const override { return "Immaterial Body"; }
};

} // namespace pagemoor
