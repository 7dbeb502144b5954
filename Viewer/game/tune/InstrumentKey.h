#pragma once

#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A key of a musical instrument. The image of this sprite shows only the light on the key. The key itself
/// can be a separate image behind the light.
class InstrumentKey : public Sprite {
public:
    InstrumentKey(Page& page, Ptr<DTOSprite> dto) : Sprite(page, std::move(dto)) { shapeWithoutDTO(); }

protected:
    /// Runs an action on the light, and stops the previous action.
    void runLightAction(Ptr<engine::Action> change) {
        if (!getBaseImage()) return;
        getBaseImage()->stopAction(lightAction.get());
        lightAction = getBaseImage()->runAction(std::move(change));
    }

private:
    Ptr<engine::Action> lightAction;
};

} // namespace pagemoor
