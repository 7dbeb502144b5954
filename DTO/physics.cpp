#include "DTO/families.h"
#include "DTO/records.h"

// clang-format off
#define CLASSES(X) \
    X(DTOAmbient) \
    X(DTOBehavior) \
    X(DTOBoss) \
    X(DTOBullet) \
    X(DTOGamepad) \
    X(DTOGamepadControlled) \
    X(DTOGravityControler) \
    X(DTOGravityLever) \
    X(DTOHero) \
    X(DTOHole) \
    X(DTOImmaterialBody) \
    X(DTOPhysicsBody) \
    X(DTOPhysicsBodyWithThrust) \
    X(DTOPlanet) \
    X(DTOWall) \
    X(DTOWorldForPhysics)
// clang-format on

DEFINE_FAMILY(physics, CLASSES)
