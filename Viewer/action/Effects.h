#pragma once

#include "DTO/action/DTOActionPanTo.h"
#include "DTO/action/DTOActionRefreshLastPrintscreen.h"
#include "DTO/action/DTOActionSaveScreenshot.h"
#include "DTO/action/DTOActionShaders.h"
#include "DTO/action/DTOActionZoomTo.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/item/PageScreenshot.h"
#include "Viewer/media/ShowLastPrintscreen.h"

/// Actions for shaders, screenshots, and the zoom of the page.
namespace pagemoor {

/// Draws the item with shaders from the book. If the shaders cannot be compiled, the item does not change.
struct ActionShaders : ActionCall<DTOActionShaders> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Saves a screenshot of a part of the page. Other items of the book can show this screenshot. It has the
/// resolution of the screen, and shows the page with the reader's zoom.
struct ActionSaveScreenshot : ActionCall<DTOActionSaveScreenshot> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

struct ActionRefreshLastPrintscreen : ActionCall<DTOActionRefreshLastPrintscreen, ShowLastPrintscreen> {
    using ActionCall::ActionCall;
    void callback(ShowLastPrintscreen& target) override { target.reloadPrintscreen(lastScreenshotFile); }
};

/// Zooms the page. If the action only runs while a finger touches the item ("While Touched"), the reader
/// cannot zoom the page with the fingers during this time.
struct ActionZoomTo : ActionCall<DTOActionZoomTo> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
    void pauseAction() override;
    void resumeAction() override;
};

/// Compatibility: existing books contain this action, which was meant to move the page. It has no effect.
struct ActionPanTo : ActionOf<DTOActionPanTo> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override { return engine::delay(0); }
};

} // namespace pagemoor
