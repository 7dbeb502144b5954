#pragma once

#include "DTO/widget/DTOPMPopup.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/popup/IPopupOwner.h"

namespace pagemoor {

class PMPopupWindow;

/// A panel that grows out of the button it belongs to and shrinks back into it. It shows one of its windows;
/// each opening begins with the original one. What lies in it can be touched while it is open.
///
/// A window may have a twin for readers who are logged in: when either is due, the right one of them shows.
class PMPopup : public PageItemContainer, public HidingOwner {
public:
    /// `place` is where the closed popup waits, in its owner's space.
    PMPopup(Page& page, Ptr<DTOPMPopup> dto, IPopupOwner* owner, Point place,
            Children windows = Children::Build);

    /// Seconds that opening and closing take.
    static constexpr float moveTime = 0.3f;
    /// What is open lies above its neighbours.
    static constexpr int openDepth = 50;

    bool isClosed() const { return state == State::Closed; }
    /// Or on the way there.
    bool isOpen() const { return state == State::Open; }
    /// Open, and in its place.
    bool isOpened() const { return isOpen() && !isScheduled("opened"); }
    bool putsAway(const PageItem&) const override { return !isOpened(); }
    /// Does nothing when the popup is open already, and makes a closing one end at once. Timers may call it.
    void openWindow(float dt = 0, bool behindGate = false);
    bool isBehindGate() const override { return behindGate || PageItem::isBehindGate(); }
    void closeWindow();
    /// Ends the move that is under way. The owner says with it where the popup opens to.
    void moveTo(Point place, float scale = 1);
    /// Shows another window. Windows that are not there change nothing.
    void changeCurrentPopup(int index);
    PMPopupWindow* getCurrentWindow() const { return currentWindow.get(); }
    const std::vector<Ptr<PMPopupWindow>>& getWindows() const { return windows; }
    /// The first window, from the original one on, that a reader may see who is logged in, or is not.
    int getCurrentPopupIndexBasedOnLoggedRestriction() const;

    void onEnter() override;
    /// Whoever pauses the page, its windows open and close. Else nobody could leave them.
    void pause() override {}

protected:
    /// For the makers' statistics.
    virtual void startPopupEvent();
    virtual void endPopupEvent();
    /// Builds the windows.
    virtual void createPopup(const DTOPMPopup& dto);
    void addWindow(Ptr<PMPopupWindow> window);

private:
    enum class State { Closed, Open, Closing };
    void openedWindow();
    void closedWindow();
    PMPopupWindow* getWindowFor(int index) const;
    void makeCurrent(int index);
    void putAwayCurrentWindow();
    void popupChanged();
    void tellOwner(void (IPopupOwner::*event)());

    std::vector<Ptr<PMPopupWindow>> windows;
    Ptr<PMPopupWindow> currentWindow; ///< null until the popup enters the scene
    int currentIndex;
    WeakPtr<IPopupOwner> owner;
    Point closedPlace;
    Ptr<engine::Action> motion;
    State state;
    bool behindGate = false;
};

} // namespace pagemoor
