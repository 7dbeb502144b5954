#pragma once

#include "DTO/widget/DTOCoverToolBar.h"
#include "DTO/widget/DTOPopupWindow.h"
#include "DTO/widget/DTOWindowButton.h"
#include "DTO/widget/DTOWindowToolBar.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/window/SlidingToolBar.h"

namespace pagemoor {

/// A small window that can contain an image, a close button and volume controls. When it opens, it grows out
/// of its `WindowButton`.
class PopupWindow : public PageItemContainer, public HidingOwner {
public:
    PopupWindow(Page& page, Ptr<DTOPopupWindow> record);

    bool isClosed() const { return closed; }
    bool hidesItem(const PageItem&) const override { return closed; }
    /// Opens the window and closes the other windows of the tool bar. Has no effect while the tool bar is
    /// hidden or moving.
    void openWindow();
    void closeWindow();

private:
    void animateScale(float scale);

    bool closed = true;
    Ptr<engine::Action> scaleAction;
};

class ClosePopupButton : public BaseButton {
public:
    using BaseButton::BaseButton;
    bool pageitemOnTouchBegan(Point point) override;
};

/// A button that opens and closes a small window.
class WindowButton : public BaseButton {
public:
    WindowButton(Page& page, Ptr<DTOWindowButton> record);

    /// Returns null if the book defines no window.
    PopupWindow* getWindow() const { return window.get(); }
    bool ignoresSecondTap() const override { return hasSwitchedWindow; }
    bool pageitemOnTouchBegan(Point point) override;
    std::vector<PageItem*> getOrderedItems() override { return {window.get()}; }

protected:
    bool letsContainerScroll() const override { return false; }

private:
    Ptr<PopupWindow> window;
    bool hasSwitchedWindow = false; ///< whether the last touch has opened or closed the window
};

/// A tool bar with buttons that open small windows. Only one of the windows is open at a time. All windows
/// close when the tool bar slides in or out.
class WindowToolBar : public SlidingToolBar {
public:
    WindowToolBar(Page& page, Ptr<DTOWindowToolBar> record);

    /// Closes all windows.
    void checkStatusBar();
    void callbackShowHideBar() override;

private:
    std::vector<Ptr<WindowButton>> buttons;
};

/// A tool bar, and a separate button that shows and hides it.
class CoverToolBar : public PageItemContainer {
public:
    CoverToolBar(Page& page, Ptr<DTOCoverToolBar> record);
};

} // namespace pagemoor
