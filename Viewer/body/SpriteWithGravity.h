#pragma once

#include "DTO/physics/DTOSpriteWithGravity.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// Turns with the device, as a lamp on a chain does.
class SpriteWithGravity : public Sprite {
public:
    SpriteWithGravity(Page& page, Ptr<DTOSpriteWithGravity> dto);
    void update(float dt) override;

private:
    float maxAngle;
    int frames = 0;
};

} // namespace pagemoor
