#pragma once

#include "DTO/widget/DTOPMPopup.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/popup/IPopupOwner.h"

namespace pagemoor {

class PMPopupWindow;

/// A panel that grows out of a button when it opens, and shrinks back into the button when it closes. A popup
/// has one or more windows, and shows one of them at a time. When it has closed, it returns to the window
/// "Original Popup Index". Its items can be touched only while it is open.
///
/// A popup can have two versions of a window: one for readers who are logged in, and one for other readers.
/// If it has to show one of these two windows, it chooses the version for the current reader.
class PMPopup : public PageItemContainer, public HidingOwner {
public:
    /// `place` is the position of the closed popup, relative to its owner.
    PMPopup(Page& page, Ptr<DTOPMPopup> record, IPopupOwner* owner, Point place,
            ItemCreation windowCreation = ItemCreation::InConstructor);

    /// The duration of the opening and closing animations.
    static constexpr float animationSeconds = 0.3f;
    /// The depth of an open popup, which is drawn in front of its siblings.
    static constexpr int frontDepth = 50;

    bool isClosed() const { return state == State::Closed; }
    /// Returns whether the popup is open. The result is true from the beginning of the opening animation to
    /// the beginning of the closing animation.
    bool isOpen() const { return state == State::Open; }
    /// Returns whether the popup is open and the opening animation has ended.
    bool isFullyOpen() const { return isOpen() && !isScheduled("opened"); }
    bool hidesItem(const PageItem&) const override { return !isFullyOpen(); }
    /// Opens the popup, unless it is already open. If the popup is just closing, the closing animation ends
    /// immediately. `approved` must be true if an adult has answered the question of a parental gate.
    /// The unused parameter `dt` allows timers to call this function.
    void openWindow(float dt = 0, bool approved = false);
    bool isApprovedByAdult() const override { return approvedByAdult || PageItem::isApprovedByAdult(); }
    void closeWindow();
    /// The name of the timer that opens the popup when another popup of the same group has closed.
    static constexpr const char* delayedOpeningTimer = "open";
    /// Moves and scales the popup with an animation, and stops the animation of the previous call. The owner
    /// of the popup calls this function in `onPopupOpen`, to move the popup to its open position.
    void moveTo(Point position, float scale = 1);
    /// Shows another window. Reports an error if the index is invalid.
    void changeCurrentPopup(int index);
    PMPopupWindow* getCurrentWindow() const { return currentWindow.get(); }
    const std::vector<Ptr<PMPopupWindow>>& getWindows() const { return windows; }
    /// Returns the "Original Popup Index". If the window with this index is only for readers who are logged
    /// in, and the current reader is not, returns the index of the next window without this restriction.
    int getCurrentPopupIndexBasedOnLoggedRestriction() const;

    void onEnter() override;
    /// Does nothing. A popup continues while the page is paused, because otherwise the reader could not close
    /// it.
    void pause() override {}

protected:
    /// Log the opening and the closing of the popup for the usage statistics.
    virtual void startPopupEvent();
    virtual void endPopupEvent();
    /// Creates the windows of the popup.
    virtual void createPopup(const DTOPMPopup& record);
    void addWindow(Ptr<PMPopupWindow> window);

private:
    enum class State { Closed, Open, Closing };
    /// Called at the end of the opening animation.
    void openedWindow();
    /// Called at the end of the closing animation.
    void closedWindow();
    PMPopupWindow* getWindowForReader(int index) const;
    void setCurrentWindow(int index);
    void hideCurrentWindow();
    /// Called when another window is shown. If the popup is open, activates the items of this window.
    void popupChanged();
    void notifyOwner(void (IPopupOwner::*event)());

    std::vector<Ptr<PMPopupWindow>> windows;
    Ptr<PMPopupWindow> currentWindow; ///< null until the popup enters the scene
    int currentWindowIndex;
    WeakPtr<IPopupOwner> owner;
    Point closedPosition;
    Ptr<engine::Action> moveAction;
    State state;
    bool approvedByAdult = false;
};

} // namespace pagemoor
