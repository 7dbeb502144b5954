#include "Viewer/body/SpriteWithGravity.h"

#include "Viewer/body/PhysicsManager.h"
#include "Viewer/book/Page.h"

namespace pagemoor {

void SpriteWithGravity::update(float dt) {
    Sprite::update(dt);
    // It aims anew every few frames, and takes that long to get there.
    constexpr int framesToTurn = 11;
    auto* physics = getPage().getPhysicsManager();
    if (frames++ < framesToTurn || !physics) return;
    frames = 1;
    float angle = -kiv::math::radiansToDegrees(float(physics->getTiltAngle()));
    runAction(engine::rotateTo(framesToTurn * dt, std::clamp(angle, -maxAngle, maxAngle)));
}

} // namespace pagemoor
