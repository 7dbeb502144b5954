#pragma once

#include "DTO/physics/DTOSpriteWithGravity.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A sprite that hangs down when the device is tilted, like a lamp on a chain.
class SpriteWithGravity : public Sprite {
public:
    SpriteWithGravity(Page& page, Ptr<DTOSpriteWithGravity> record);
    void update(float dt) override;

private:
    float maxRotation;
    int framesSinceRotation = 0;
};

} // namespace pagemoor
