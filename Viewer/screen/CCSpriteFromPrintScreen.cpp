#include "Viewer/screen/CCSpriteFromPrintScreen.h"

#include "Viewer/screen/PMWindowHelper.h"
#include "engine/draw/Stills.h"

namespace pagemoor {

engine::Ptr<engine::Sprite> CCSpriteFromPrintScreen::create() {
    auto& window = PMWindowHelper::sharedInstance();
    auto texture = engine::stills::keep(engine::stills::Coming);
    if (!texture) return nullptr;
    auto sprite = engine::make<engine::Sprite>(texture);
    sprite->setAnchorPoint({});
    sprite->setScale(1 / window.getScaleY());
    return sprite;
}

} // namespace pagemoor
