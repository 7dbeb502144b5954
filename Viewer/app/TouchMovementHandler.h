#pragma once

#include "engine/scene/Action.h"
#include "engine/scene/Touch.h"

#include <vector>

namespace pagemoor {

class Book;

/// Turns pages when the reader swipes over the screen, or drags the page far enough to one side. The caller
/// must pass each touch event to `addTouch`, and call `TouchEndHandleMovements` at the end of the gesture.
class TouchMovementHandler {
public:
    static TouchMovementHandler& sharedInstance();

    enum class PageTurnGesture { None, Swipe, Drag };
    void setPageTurnGesture(PageTurnGesture gesture) { pageTurnGesture = gesture; }
    /// Ignores all touches until the current gesture ends.
    void ignoreCurrentGesture() { enabled = false; }

    void addTouch(const engine::Touch& touch);
    void TouchEndHandleMovements();

private:
    enum class Direction { None, LeftToRight, RightToLeft };
    Direction getSwipeMovement() const;
    static void dispatchSwipeRightToLeft(Book& book);
    static void dispatchSwipeLeftToRight(Book& book);
    void dispatchDrag();
    void dispatchDragEnd();

    bool enabled = true;
    PageTurnGesture pageTurnGesture = PageTurnGesture::None;
    std::vector<engine::Touch> touches;
    engine::Ptr<engine::Action> snapBackAction;
};

} // namespace pagemoor
