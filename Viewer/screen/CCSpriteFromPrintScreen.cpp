#include "Viewer/screen/CCSpriteFromPrintScreen.h"

#include "engine/draw/Stills.h"
#include "engine/scene/Director.h"

namespace pagemoor {

engine::Ptr<engine::Sprite> CCSpriteFromPrintScreen::create() {
    auto& director = engine::Director::shared();
    auto texture = engine::stills::keep(engine::stills::Coming);
    if (!texture) return nullptr;
    auto sprite = engine::make<engine::Sprite>(texture);
    sprite->setAnchorPoint({});
    sprite->setScale(1 / director.getScale());
    sprite->setPosition(-director.getViewPort().origin / director.getScale()); // it has the borders too
    return sprite;
}

} // namespace pagemoor
