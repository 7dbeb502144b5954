#pragma once

#include "DTO/item/DTOSprite3D.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// A rotation in three dimensions, in degrees.
struct Turn {
    float yaw = 0, pitch = 0, roll = 0;
};

/// An image that is rotated in three dimensions around its centre.
class Sprite3D : public PageItem {
public:
    Sprite3D(Page& page, Ptr<DTOSprite3D> dto);

    const Turn& getTurn() const { return turn; }
    void setTurn(Turn t) { turn = t; }
    void setMirrorImage(bool mirrored);
    /// Returns null if the image was not found.
    engine::Sprite* getBaseSprite() const { return baseImage.get(); }

    Looks getLooks() override { return {baseImage.get()}; }

private:
    Turn turn;
    Ptr<engine::Sprite> baseImage;
};

} // namespace pagemoor
