/*
 * Covers the change between two pages with a picture, a screenshot or plain white, while a timer
 * calls the function that builds the next page.
 */
#include "Viewer/book/TransitionScene.h"

#include "Viewer/screen/CCSpriteFromPrintScreen.h"
#include "Viewer/screen/PMWindowHelper.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

TransitionScene::TransitionScene()
    : backgroundLayer(engine::make<engine::ColorLayer>(engine::Color4(255, 255, 255),
                                                       PMWindowHelper::getGLDesignSize())) {
    addChild(backgroundLayer);
}

TransitionScene::TransitionScene(const std::string& picture, std::function<void()> buildNextPage)
    : TransitionScene() {
    auto tryNext = [this, next = std::move(buildNextPage)](float) {
        next();
        // Comes after the call on purpose: if `next` throws, this line is not reached and the
        // timer stays scheduled for another try.
        unschedule("next");
    };
    schedule("next", 0.1f, std::move(tryNext), unlimitedCallCount, 0);
    if (picture.empty()) {
        // If no image can be had, the background stays white.
        if (auto screen = CCSpriteFromPrintScreen::create()) backgroundLayer->addChild(screen);
    } else if (auto sprite = engine::Sprite::fromFile(picture)) {
        sprite->setAnchorPoint({0, 0});
        backgroundLayer->addChild(sprite);
    }
}

} // namespace pagemoor
