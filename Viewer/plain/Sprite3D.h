#pragma once

#include "DTO/item/DTOSprite3D.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// A rotation in three dimensions, in degrees.
struct Rotation3D {
    float yaw = 0, pitch = 0, roll = 0;
};

/// An image that is rotated in three dimensions around its centre.
class Sprite3D : public PageItem {
public:
    Sprite3D(Page& page, Ptr<DTOSprite3D> record);

    const Rotation3D& getRotation3D() const { return rotation3D; }
    void setRotation3D(Rotation3D t) { rotation3D = t; }
    void setMirrored(bool mirrored);
    /// Returns null if the image was not found.
    engine::Sprite* getBaseSprite() const { return imageNode.get(); }

    DrawnNodes getDrawnNodes() override { return {imageNode.get()}; }

private:
    Rotation3D rotation3D;
    Ptr<engine::Sprite> imageNode;
};

} // namespace pagemoor
