#include "engine/scene/SceneEffect.h"

#include "engine/draw/PageCurl.h"
#include "engine/draw/Screenshots.h"

namespace engine {

namespace {

/// The visible part of the design area.
struct Page {
    Rect onScreen;
    /// the lower left and upper right corner in a screenshot of the window, as fractions with y down
    Point corners[2];

    explicit Page(const View& view) {
        Rect pixels = view.viewPort.intersection({{}, view.frameSize});
        float scale = view.viewPort.size.width / view.designSize.width;
        Point origin = (pixels.origin - view.viewPort.origin) / scale;
        onScreen = {origin, pixels.size * (1 / scale)};
        corners[0] = {pixels.minX() / view.frameSize.width, 1 - pixels.minY() / view.frameSize.height};
        corners[1] = {pixels.maxX() / view.frameSize.width, 1 - pixels.maxY() / view.frameSize.height};
    }

    void draw(Renderer& renderer, Texture* picture, float shift = 0) const {
        float left = onScreen.minX() + shift, right = onScreen.maxX() + shift;
        float bottom = onScreen.minY(), top = onScreen.maxY();
        auto [from, to] = corners;
        renderer.drawQuad({{left, bottom, from.x, from.y, {}},
                           {right, bottom, to.x, from.y, {}},
                           {left, top, from.x, to.y, {}},
                           {right, top, to.x, to.y, {}}},
                          picture);
    }
};

} // namespace

SceneEffect::SceneEffect(Transition::Kind kind)
    : kind(kind), oldScene(screenshots::takeScreenshot(screenshots::OldScene)) {}

void SceneEffect::draw(Renderer& renderer, Node& scene, float progress) {
    const View& view = renderer.getView();
    if (!screenshots::hasScreenshot(screenshots::OldScene) || oldScene->getContentSize() != view.frameSize ||
        !renderer.isPainting())
        return scene.drawWithChildren(renderer, {});
    const Page page(view);
    const float eased = progress * progress * (3 - 2 * progress);
    Ptr<Texture> coming;
    switch (kind) {
    case Transition::None: return scene.drawWithChildren(renderer, {});
    case Transition::PageTurnForward:
        scene.drawWithChildren(renderer, {});
        return drawPageCurl(renderer, oldScene.get(), page.onScreen, page.corners, eased);
    case Transition::PageTurnBackward:
        // The new page rolls onto the old page. Only an image can be drawn rolled up, so the new page is
        // first drawn and then copied to an image.
        scene.drawWithChildren(renderer, {});
        coming = screenshots::takeScreenshot(screenshots::NewScene);
        page.draw(renderer, oldScene.get());
        return drawPageCurl(renderer, coming.get(), page.onScreen, page.corners, 1 - eased);
    case Transition::SlideFromRight:
    case Transition::SlideFromLeft: {
        float side = kind == Transition::SlideFromRight ? 1 : -1, width = page.onScreen.size.width;
        page.draw(renderer, oldScene.get(), -side * width * eased);
        return scene.drawWithChildren(renderer, {1, 0, 0, 1, side * width * (1 - eased), 0});
    }
    }
}

} // namespace engine
