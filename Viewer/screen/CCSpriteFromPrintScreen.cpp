#include "Viewer/screen/CCSpriteFromPrintScreen.h"

#include "engine/draw/Screenshots.h"
#include "engine/scene/Director.h"

namespace pagemoor {

engine::Ptr<engine::Sprite> CCSpriteFromPrintScreen::create() {
    auto& director = engine::Director::shared();
    auto texture = engine::screenshots::takeScreenshot(engine::screenshots::NewScene);
    if (!texture) return nullptr;
    auto sprite = engine::make<engine::Sprite>(texture);
    sprite->setAnchorPoint({});
    sprite->setScale(1 / director.getScale());
    // Move the sprite to the corner of the screen, because the screenshot also contains the borders beside
    // the design area.
    sprite->setPosition(-director.getViewPort().origin / director.getScale());
    return sprite;
}

} // namespace pagemoor
