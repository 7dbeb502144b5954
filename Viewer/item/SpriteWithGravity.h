#pragma once

#include "DTO/item/DTOSpriteWithGravity.h"
#include "Viewer/item/Sprite.h"

namespace pagemoor {

/// Turns with the device, as a lamp on a chain does.
class SpriteWithGravity : public Sprite {
public:
    explicit SpriteWithGravity(Ptr<DTOSpriteWithGravity> dto)
        : Sprite(dto), maxAngle(std::abs(dto->getMaxAngle())) {}
    static Ptr<SpriteWithGravity> spriteWithDTO(Ptr<DTOSpriteWithGravity> dto) {
        return make<SpriteWithGravity>(std::move(dto));
    }
    void update(float dt) override;

private:
    float maxAngle;
    int frames = 0;
};

} // namespace pagemoor
