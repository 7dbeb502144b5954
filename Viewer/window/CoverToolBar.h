#pragma once

#include "DTO/widget/DTOCoverToolBar.h"
#include "DTO/widget/DTOPopupWindow.h"
#include "DTO/widget/DTOWindowButton.h"
#include "DTO/widget/DTOWindowToolBar.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/window/SlidingToolBar.h"

namespace pagemoor {

/// A small window with a picture, a button that closes it, and what sets the volume. It grows out of its
/// window button.
class PopupWindow : public PageItemContainer, public HidingOwner {
public:
    PopupWindow(Page& page, Ptr<DTOPopupWindow> dto);

    bool isClosed() const { return closed; }
    bool putsAway(const PageItem&) const override { return closed; }
    /// Closes the bar's other windows. Does nothing while the bar is not quite out.
    void openWindow();
    void closeWindow();

private:
    void grow(float scale);

    bool closed = true;
    Ptr<engine::Action> growing;
};

class ClosePopupButton : public BaseButton {
public:
    using BaseButton::BaseButton;
    bool pageitemOnTouchBegan(Point point) override;
};

/// Opens its window, and closes it again.
class WindowButton : public BaseButton {
public:
    WindowButton(Page& page, Ptr<DTOWindowButton> dto);

    /// Null when the description has none.
    PopupWindow* getWindow() const { return window.get(); }
    bool pageitemOnTouchBegan(Point point) override;
    std::vector<PageItem*> getOrderedItems() override { return {window.get()}; }

protected:
    bool forwardsDrags() const override { return false; }

private:
    Ptr<PopupWindow> window;
};

/// Has window buttons. One of their windows is open at a time, and none when the bar goes.
class WindowToolBar : public SlidingToolBar {
public:
    WindowToolBar(Page& page, Ptr<DTOWindowToolBar> dto);

    /// Closes what is open.
    void checkStatusBar();
    void callbackShowHideBar() override;

private:
    std::vector<Ptr<WindowButton>> buttons;
};

/// The tool bar of a cover, with a button beside it that shows and hides it.
class CoverToolBar : public PageItemContainer {
public:
    CoverToolBar(Page& page, Ptr<DTOCoverToolBar> dto);
};

} // namespace pagemoor
