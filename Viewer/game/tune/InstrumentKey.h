#pragma once

#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A key of a musical instrument. The image of this sprite shows only the light on the key. The key itself
/// can be a separate image behind the light.
class InstrumentKey : public Sprite {
public:
    InstrumentKey(Page& page, Ptr<DTOSprite> record) : Sprite(page, std::move(record)) { shapeWithoutDTO(); }

protected:
    /// Runs an action on the light, and stops the previous action.
    void runActionOnLight(Ptr<engine::Action> action) {
        if (!getImageNode()) return;
        getImageNode()->stopAction(actionOnLight.get());
        actionOnLight = getImageNode()->runAction(std::move(action));
    }

private:
    Ptr<engine::Action> actionOnLight;
};

} // namespace pagemoor
