#pragma once

#include "DTO/item/DTOSprite3D.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// How a picture lies in space, in degrees around its middle.
struct Turn {
    float yaw = 0, pitch = 0, roll = 0;
};

/// A picture turned in space, as a card that lies there or stands on its edge.
class Sprite3D : public PageItem {
public:
    Sprite3D(Page& page, Ptr<DTOSprite3D> dto);

    const Turn& getTurn() const { return turn; }
    void setTurn(Turn t) { turn = t; }
    void setMirrorImage(bool mirrored);
    /// Null when there is no such picture.
    engine::Sprite* getBaseSprite() const { return baseImage.get(); }

    Looks getLooks() override { return {baseImage.get()}; }

private:
    Turn turn;
    Ptr<engine::Sprite> baseImage;
};

} // namespace pagemoor
