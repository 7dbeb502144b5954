/*
 * Puts shaders on an item, saves a part of the page as a picture, and zooms the page through its
 * pan and zoom layer. The callbacks read their values from the record when they run. Only the
 * screenshot reports its outcome, through `latestRun.failed`.
 */
#include "Viewer/action/Effects.h"

#include "Viewer/book/Book.h"
#include "Viewer/screen/PMLayerPanZoom.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

void ActionShaders::callback(PageItem& target) {
    auto program = engine::Program::fromFiles(
        PMResourceManager::fullPathFromRelativePath(getRecord().getVertexShader()),
        PMResourceManager::fullPathFromRelativePath(getRecord().getFragmentShader()));
    if (!program) return;
    target.setShaderProgram(program);
    target.setShaderReferencePositionId(getRecord().getFollowingPositionId());
}

void ActionSaveScreenshot::callback(PageItem&) {
    Rect part(float(getRecord().getX()), float(getRecord().getY()), float(getRecord().getWidth()),
              float(getRecord().getHeight()));
    if (part == Rect(0, 0, 1024, 768)) part = {}; // the default values of the record stand for the whole page
    *latestRun.failed = !savePageScreenshot(page, getRectOnScreen(part), true);
}

void ActionZoomTo::callback(PageItem&) {
    constexpr float stepsPerSecond = 60, mostSteps = 1e6f;
    // A duration of 2 seconds gives 120 steps, and a negative one gives 0. The clamp must come
    // before the conversion, because converting a float beyond the range of int is undefined.
    int steps = int(std::clamp(getRecord().getDuration() * stepsPerSecond, 0.0f, mostSteps));
    if (auto* layer = page.getPanZoomLayer())
        layer->forcedZoom(makePoint(getRecord().getCenterPointX(), getRecord().getCenterPointY()), steps,
                          getRecord().getDuration(), getRecord().getValue());
}

// A pause gives the reader the zoom back, and `resumeAction` takes it away again.
void ActionZoomTo::pauseAction() {
    if (auto* layer = page.getPanZoomLayer()) layer->setEnableZoom(true);
}

void ActionZoomTo::resumeAction() {
    if (auto* layer = page.getPanZoomLayer()) layer->setEnableZoom(false);
}

} // namespace pagemoor
