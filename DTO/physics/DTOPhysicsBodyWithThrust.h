#pragma once

#include "DTO/physics/DTOPhysicsBody.h"

namespace pagemoor {

/// A body that floats or sinks in the water or air of the page (see "World Ambients").
class DTOPhysicsBodyWithThrust : public DTOPhysicsBody {
    RECORD(DTOPhysicsBodyWithThrust, DTOPhysicsBody, "Physics Body With Thrust")
    FIELD(float, ObjectDensity, "Object Density", 2)
    /// How strongly the water or air slows the body down. A usual value is 10. With 0, the body never comes
    /// to rest.
    FIELD(float, AerodinamicFormConstant, "Aerodinamic Form Constant")

public:
    const char* getTypeDescription() const override { return "Physics Body With Trust"; }
};

} // namespace pagemoor
