#pragma once

#include "engine/scene/Action.h"
#include "engine/scene/Touch.h"

#include <vector>

namespace pagemoor {

class Book;

/// Turns pages by finger: by a swipe across the screen, or by pulling the page along until it lets go of its
/// place. It hears one gesture at a time, from whoever feeds it touches.
class TouchMovementHandler {
public:
    static TouchMovementHandler& sharedInstance();

    enum class Movement { None, Swipe, Drag };
    void setMovement(Movement m) { movement = m; }
    /// Off until the gesture ends.
    void disable() { enabled = false; }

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
    Movement movement = Movement::None;
    std::vector<engine::Touch> touches;
    engine::Ptr<engine::Action> snapBackAction;
};

} // namespace pagemoor
