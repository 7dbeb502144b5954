/*
 * Moves a content node behind a clipped window by touch. Touches shift the content at once and add
 * up their way; `update` turns that into a speed while dragging. After release it lets the content
 * glide, or draws it back when it lies past an end, until it is still.
 */
#include "engine/ScrollView.h"

#include "engine/Renderer.h"

#include <cmath>

namespace engine {

ScrollView::ScrollView(Size viewSize) : viewSize(viewSize) {
    addChild(content);
    scheduleUpdate();
}

void ScrollView::setContentOffset(Point offset) {
    content->setPosition(offset);
    // Ends a glide, and since `update` does nothing when still, an offset past the ends stays
    // there.
    state = State::Still;
}

bool ScrollView::touchBegan(const Touch& touch) {
    Point p = convertToNodeSpace(touch.getLocation());
    if (viewSize.isEmpty() || !Rect({}, viewSize).contains(p)) return false;
    state = State::Dragged;
    sinceFrame = velocity = {};
    return true;
}

void ScrollView::touchMoved(const Touch& touch) {
    Point way = convertToNodeSpace(touch.getLocation()) - convertToNodeSpace(touch.getPreviousLocation());
    if (viewSize.isEmpty() || !way.isFinite()) return;
    state = State::Dragged;
    sinceFrame += way;
    // Past its ends the content follows reluctantly.
    scroll(getNearestEnd() == getContentOffset() ? way : way / 2);
}

void ScrollView::touchEnded(const Touch&) {
    if (state == State::Dragged) state = State::Gliding;
}

void ScrollView::update(float dt) {
    if (dt <= 0 || state == State::Still) return;
    if (state == State::Dragged) {
        // 8 points in 0.016 seconds make a speed of 500. A frame without movement gives 0, so a
        // finger that rests before lifting starts no glide.
        velocity = std::exchange(sinceFrame, {}) / dt;
        return;
    }
    Point end = getNearestEnd(), home = end - getContentOffset();
    if (home != Point()) {
        velocity = {};
        // Covers a fifth of the way home in a frame of 1/60 second and jumps the last point. The
        // cap at 1 keeps a long frame from overshooting.
        content->setPosition(home.length() < 1 ? end : getContentOffset() + home * std::min(1.0f, dt * 12));
    } else if (velocity.length() > 10) {
        scroll(velocity * dt);
        // Loses 5% per 1/60 second whatever the frame rate; from 500 it takes about 1.3 seconds to
        // fall to 10.
        velocity = velocity * std::pow(0.95f, dt * 60);
    } else {
        state = State::Still;
    }
}

void ScrollView::scroll(Point way) {
    if (direction == Direction::Horizontal) way.y = 0;
    if (direction == Direction::Vertical) way.x = 0;
    content->setPosition(content->getPosition() + way);
}

// A view 300 wide over content 1000 wide allows -700 to 0. Content smaller than the view is held
// at 0, as the inner `min` keeps the bounds in order.
Point ScrollView::getNearestEnd() const {
    Point end = getContentOffset();
    Size whole = getContentSize();
    if (direction != Direction::Vertical)
        end.x = std::clamp(end.x, std::min(0.0f, viewSize.width - whole.width), 0.0f);
    if (direction != Direction::Horizontal)
        end.y = std::clamp(end.y, std::min(0.0f, viewSize.height - whole.height), 0.0f);
    return end;
}

void ScrollView::visit(Renderer& renderer, const Affine& parent) {
    renderer.pushClip((parent * nodeToParent())(Rect({}, viewSize)));
    Node::visit(renderer, parent);
    renderer.popClip();
}

} // namespace engine
