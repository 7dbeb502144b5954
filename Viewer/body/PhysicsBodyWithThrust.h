#pragma once

#include "DTO/physics/DTOPhysicsBodyWithThrust.h"
#include "Viewer/body/PhysicsBody.h"

namespace pagemoor {

class Ambient;

/// A body that floats or sinks in the water or air of the page, and is slowed down by it.
class PhysicsBodyWithThrust : public PhysicsBody {
public:
    PhysicsBodyWithThrust(Ptr<DTOPhysicsBodyWithThrust> record, PageItem& item);

    /// Returns the change of the velocity per second.
    b2Vec2 getAcceleration() const { return acceleration; }

    void renewShape() override;
    void updateBehavior(float dt) override;
    void updateBeforePhysicsStep(float dt) override;
    void updateAfterPhysicsStep(float dt) override;

private:
    struct AmountOfObjectInsideAmbient {
        const Ambient* ambient; ///< the area of water or air
        float amount;           ///< the fraction of the body that is inside
    };

    void initMass();
    void updatePhysicsValues(float dt);
    void updateComplexAmbient(float dt); ///< updates `amountsInside`
    float percentOfBoxIsInsideAmbientRect(const Rect& rect) const;
    void updateAmbientResistence(float dt, float submerged, float mediumDensity);

    std::vector<AmountOfObjectInsideAmbient> amountsInside;
    b2Vec2 lastVelocity{0, 0}, acceleration{0, 0};
    float ambientTimer, aerodinamicFormConstant, objectDensity;
    float objectArea = 0; ///< in square metres
};

} // namespace pagemoor
