#include "engine/scene/ScrollView.h"

#include "engine/draw/Renderer.h"

namespace engine {

ScrollView::ScrollView(Size viewSize) : viewSize(viewSize) {
    addChild(content);
    scheduleFrameUpdates();
}

void ScrollView::setContentOffset(Point offset) {
    content->setPosition(offset);
    atRest = true;
}

bool ScrollView::touchBegan(const Touch& touch) {
    Point p = convertToNodeSpace(touch.getLocation());
    if (viewSize.isEmpty() || !Rect({}, viewSize).contains(p)) return false;
    atRest = false;
    inertia.beginDrag();
    return true;
}

void ScrollView::touchMoved(const Touch& touch) {
    Point way = convertOffsetToNodeSpace(touch.getPreviousLocation(), touch.getLocation());
    if (viewSize.isEmpty() || !way.isFinite()) return;
    if (atRest) inertia.beginDrag();
    atRest = false;
    inertia.moveWithFinger(way);
    // Beyond its ends, the content moves only half as far as the finger.
    scrollBy(getNearestValidOffset() == getContentOffset() ? way : way / 2);
}

void ScrollView::touchEnded(const Touch& touch) { inertia.endDrag(touch.isTap() ? 0 : 1); }

void ScrollView::update(float dt) {
    if (dt <= 0 || atRest) return;
    Point way = inertia.step(dt);
    if (inertia.isDragged()) return;
    Point end = getNearestValidOffset(), home = end - getContentOffset();
    if (home != Point()) {
        inertia.stop();
        content->setPosition(home.length() < 1 ? end : getContentOffset() + home * std::min(1.0f, dt * 12));
    } else {
        scrollBy(way);
        atRest = way == Point();
    }
}

void ScrollView::scrollBy(Point offset) {
    if (direction == Direction::Horizontal) offset.y = 0;
    if (direction == Direction::Vertical) offset.x = 0;
    content->setPosition(content->getPosition() + offset);
}

Point ScrollView::getNearestValidOffset() const {
    Point end = getContentOffset();
    Size whole = getContentSize();
    if (direction != Direction::Vertical)
        end.x = std::clamp(end.x, std::min(0.0f, viewSize.width - whole.width), 0.0f);
    if (direction != Direction::Horizontal)
        end.y = std::clamp(end.y, std::min(0.0f, viewSize.height - whole.height), 0.0f);
    return end;
}

void ScrollView::drawWithChildren(Renderer& renderer, const Affine& parent) {
    renderer.pushClip((parent * getTransformToParent())(Rect({}, viewSize)));
    Node::drawWithChildren(renderer, parent);
    renderer.popClip();
}

} // namespace engine
