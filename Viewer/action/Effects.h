#pragma once

#include "DTO/action/DTOActionPanTo.h"
#include "DTO/action/DTOActionRefreshLastPrintscreen.h"
#include "DTO/action/DTOActionSaveScreenshot.h"
#include "DTO/action/DTOActionShaders.h"
#include "DTO/action/DTOActionZoomTo.h"
#include "DTO/book/BookPlace.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/item/Print.h"
#include "Viewer/media/ShowLastPrintscreen.h"

/// Actions for shaders, pictures of the screen, and the view of the page.
namespace pagemoor {

/// Draws the item with a shader of the book. One that does not compile leaves the item as it is.
struct ActionShaders : ActionCall<DTOActionShaders> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Keeps a part of the page as the picture that a screenshot item shows: drawn as it is now, as sharp as the
/// screen, and in the same place on every screen.
struct ActionSaveScreenshot : ActionCall<DTOActionSaveScreenshot> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

struct ActionRefreshLastPrintscreen : ActionCall<DTOActionRefreshLastPrintscreen, ShowLastPrintscreen> {
    using ActionCall::ActionCall;
    void callback(ShowLastPrintscreen& target) override { target.reloadPrintscreen(lastPrint); }
};

/// Zooms the page. While a finger holds the item, the reader's own zoom rests.
struct ActionZoomTo : ActionCall<DTOActionZoomTo> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
    void pauseAction() override;
    void resumeAction() override;
};

/// Books name it, but pages stay where they are.
struct ActionPanTo : ActionOf<DTOActionPanTo> {
    ActionPanTo(PageItem& owner, const Ptr<DTOActionPanTo>& dto) : ActionOf(owner, dto) {
        complainOfUnplayed(*dto);
    }
    Ptr<engine::Action> getBaseAction() override { return engine::delay(0); }
};

} // namespace pagemoor
