#pragma once

#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A key to make music on. Its picture is its light; the key that is lit may be a picture of its own below
/// it.
class LitKey : public Sprite {
public:
    LitKey(Page& page, Ptr<DTOSprite> dto) : Sprite(page, std::move(dto)) { shapeWithoutDTO(); }

protected:
    /// Ends what the light did until now.
    void shine(Ptr<engine::Action> change) {
        if (!getBaseImage()) return;
        getBaseImage()->stopAction(light.get());
        light = getBaseImage()->runAction(std::move(change));
    }

private:
    Ptr<engine::Action> light;
};

} // namespace pagemoor
