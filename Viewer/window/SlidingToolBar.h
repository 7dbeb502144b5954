#pragma once

#include "DTO/widget/DTOSlidingToolBar.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

/// A bar that a button slides out and in again. A bar that the reader has left out is out on every page that
/// has it, until the app ends.
class SlidingToolBar : public PageItemContainer, public HidingOwner {
public:
    SlidingToolBar(Page& page, Ptr<DTOSlidingToolBar> dto);

    bool isHidden() const { return hidden; }
    /// No longer on its way.
    bool isOut() const { return !hidden && !(sliding && sliding->isScheduled()); }
    virtual void callbackShowHideBar();
    /// Its button stays in sight, and so may others.
    bool putsAway(const PageItem& item) const override { return hidden && !item.isOnScreen(); }
    Looks getLooks() override;
    /// From where it stands, or is on its way to, to its other place.
    Point getWayToGo() const { return getPlace(!hidden) - getPlace(hidden); }

    /// Its button is in sight on every screen, also before the first touch.
    Point getScreenOffset() const override;

private:
    /// On a screen that shows all.
    Point getPlace(bool away) const;

    Ptr<engine::Sprite> background; ///< null when missing
    bool hidden = true;
    Ptr<engine::Action> sliding;
};

/// Shows and hides a bar when it is pressed, or pulled the way that the bar is to go.
class ShowHideButton : public BaseButton {
public:
    ShowHideButton(Page& page, Ptr<DTOBaseButton> dto, SlidingToolBar& bar);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool answersDrags() const override { return true; }

private:
    WeakPtr<SlidingToolBar> bar;
    Point start;
    bool pulled = false;
};

} // namespace pagemoor
