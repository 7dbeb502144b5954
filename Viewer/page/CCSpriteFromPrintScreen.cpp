#include "Viewer/page/CCSpriteFromPrintScreen.h"

#include "Viewer/page/PMWindowHelper.h"

namespace pagemoor {

engine::Ptr<engine::Sprite> CCSpriteFromPrintScreen::create() {
    auto& window = PMWindowHelper::sharedInstance();
    auto texture =
        engine::Texture::fromImage(window.createImageFromPrintScreen({{}, window.getScreenSize()}));
    if (!texture) return nullptr;
    auto sprite = engine::make<engine::Sprite>(texture);
    sprite->setAnchorPoint({});
    sprite->setScale(1 / window.getScaleY());
    return sprite;
}

} // namespace pagemoor
