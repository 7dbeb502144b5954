#include "Viewer/book/TransitionScene.h"

#include "DTO/book/DTOImagePageTransition.h"
#include "Viewer/book/PageStack.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/page/CCSpriteFromPrintScreen.h"
#include "Viewer/page/PMWindowHelper.h"
#include "engine/ColorLayer.h"
#include "engine/Sprite.h"
#include "platform/android/Analytics.h"
#include "platform/android/PlatformSpecifics.h"
#include "services/download/PMResourceManager.h"

namespace pagemoor {

BaseTransitionScene::BaseTransitionScene(const Ptr<DTOPageTransition>& transition) {
    PageStack::sharedInstance().setIsInsideTransition(true);
    PlatformSpecifics::showActivityIndicator();

    auto layer = kiv::util::make<engine::ColorLayer>(engine::Color4(255, 255, 255),
                                                     PMWindowHelper::sharedInstance().getGLDesignSize());
    addChild(layer);
    auto named = kiv::util::cast<DTOImagePageTransition>(transition);
    if (!named || named->getImageTransitionFile().empty()) {
        showScreenshot(*layer);
        return;
    }
    auto picture = engine::Sprite::fromFile(
        PMResourceManager::fullPathFromRelativePath(named->getImageTransitionFile()));
    if (!picture) return;
    picture->setAnchorPoint({0, 0});
    layer->addChild(picture);
}

/// The page that is being left, as it was last seen.
void BaseTransitionScene::showScreenshot(engine::Node& layer) {
    auto picture = CCSpriteFromPrintScreen::create();
    if (!picture) return;
    auto& window = PMWindowHelper::sharedInstance();
    auto visible = window.getVisibleRect();
    auto size = picture->getContentSize();
    picture->setAnchorPoint({0.5f, 0.5f});
    picture->setPosition(visible.centre());
    picture->setScale(window.getResizePolicy() != PMWindowHelper::FitHeight
                          ? visible.size.width / size.width
                          : visible.size.height / size.height);
    layer.addChild(picture);
}

PageTransitionScene::PageTransitionScene(const Ptr<DTOPageTransition>& transition)
    : BaseTransitionScene(transition) {
    scheduleOnce("callbackGoToPage", 0, [](float) { ProductManager::sharedInstance().scheduleSamePage(); });
}

BookTransitionScene::BookTransitionScene(const Ptr<DTOPageTransition>& transition)
    : BaseTransitionScene(transition) {
    auto& manager = ProductManager::sharedInstance();
    FlurryAnalytics::logEvent(
        "transition_page",
        {{"app", manager.productName}, {"trigger", manager.isStoreFront() ? "open_app" : "leave_app"}}, true);
    GoogleAnalytics::RecordScreen("Transition Scene");
}

void BookTransitionScene::onEnterTransitionDidFinish() {
    BaseTransitionScene::onEnterTransitionDidFinish();
    scheduleOnce("callbackInitializeBook", 0, [this](float) { initializeBook(); });
}

void BookTransitionScene::initializeBook() {
    ProductManager::sharedInstance().initializeNewBook();
    scheduleOnce("callbackStartBook", 0, [this](float) { startBook(); });
}

void BookTransitionScene::startBook() {
    auto& manager = ProductManager::sharedInstance();
    manager.callbackGoNextPage();
    manager.deleteOldBook();
    if (!manager.isStoreFront())
        FlurryAnalytics::logEvent("app_start", {{"app", manager.productName}}, false);
}

} // namespace pagemoor
