#pragma once

#include "DTO/physics/DTOImmaterialBody.h"

namespace pagemoor {

/// A solid body that falls and collides with other bodies.
class DTOPhysicsBody : public DTOImmaterialBody {
    RECORD(DTOPhysicsBody, DTOImmaterialBody, "Physics Body")
    FIELD(bool, AvoidLockInOtherShape, "Avoid Lock In Other Shapes", true)
    FIELD(std::string, BodyName, "Body Name") ///< without effect
    FIELD(BodyType, BodyType, "Body Type", BodyType::Dynamic)
    FIELD(float, GravityScale, "Gravity Scale", 1)
    /// The actions that run when the reader rotates the device: the first action at the first rotation, the
    /// second one at the next, and so on. The page needs "Use Accelerometer" 1 in its "World For Physics".
    ACTION_IDS(RotateActionIds, "On Rotate Action Id")
    FIELD(bool, EnableRotationOnCollision, "Enable Rotation On Collision", true)
    FIELD(bool, EnableGravity, "Enable Gravity", true)

public:
    const char* getTypeDescription() const override { return "Physics Body"; }
    std::string concatRotateActionIds() const { return joinIds(getRotateActionIds()); }
};

} // namespace pagemoor
