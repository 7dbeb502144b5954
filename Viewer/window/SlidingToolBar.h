#pragma once

#include "DTO/widget/DTOSlidingToolBar.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

/// A tool bar that slides in and out when the reader presses its button. If the reader leaves the bar open,
/// it is also open on all other pages that contain it, until the app ends.
class SlidingToolBar : public PageItemContainer, public HidingOwner {
public:
    SlidingToolBar(Page& page, Ptr<DTOSlidingToolBar> record);

    bool isHidden() const { return hidden; }
    /// Returns whether the bar is open and no longer moves.
    bool isFullyOpen() const { return !hidden && !(slideAction && slideAction->isScheduled()); }
    /// Opens the bar if it is hidden, otherwise hides it.
    virtual void callbackShowHideBar();
    /// Returns whether `item` is hidden together with the bar. The button of the bar, and sometimes other
    /// items, remain on the screen.
    bool hidesItem(const PageItem& item) const override { return hidden && !item.isOnScreen(); }
    DrawnNodes getDrawnNodes() override;
    /// Returns the offset by which the bar will move when its button is pressed the next time.
    Point getNextOffset() const { return getBarPosition(!hidden) - getBarPosition(hidden); }

    /// If "Bottom Bleeding" is set, the offset includes the height that the screen cuts off at the lower edge
    /// of the page. Without this addition, the button of a hidden bar could be outside the screen.
    Point getOffsetForScreenSize() const override;

private:
    /// Returns the position that the book defines for the open or the hidden bar. `getOffsetForScreenSize` is
    /// not included.
    Point getBarPosition(bool whenHidden) const;

    Ptr<engine::Sprite> background; ///< null if the book defines no background
    bool hidden = true;
    Ptr<engine::Action> slideAction;
};

/// A button that opens and closes a tool bar. The reader can press the button, or drag it in the direction in
/// which the bar will move.
class ShowHideButton : public BaseButton {
public:
    ShowHideButton(Page& page, Ptr<DTOBaseButton> record, SlidingToolBar& bar);

    bool ignoresSecondTap() const override { return true; }
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool reactsToDrags() const override { return true; }

private:
    WeakPtr<SlidingToolBar> bar;
    Point touchStartPosition;
    bool pressedByDrag = false;
};

} // namespace pagemoor
