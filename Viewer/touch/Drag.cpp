#include "Viewer/touch/Drag.h"

#include "Viewer/body/PhysicsBody.h"

namespace pagemoor {

namespace {

void holdBody(PageItem& item) {
    if (auto* body = PhysicsBody::of(item)) body->hold();
}

} // namespace

Drag::Drag(PageItem& owner, const Ptr<DTODrag>& description)
    : OnTouchMove(owner, description), start(owner.getPosition()),
      radiusLimit(std::max(0.0f, description->getRadiusLimit())), limits(*description),
      lockX(description->getDoNotDragXAxis()), lockY(description->getDoNotDragYAxis()) {}

void Drag::onEnter() { start = owner.getPosition(); }

void Drag::onTouchBegan(const engine::Touch& touch) {
    dragged = {};
    moved = false;
    began = engine::Scheduler::shared().getCause();
    if (owner.getActive()) pan.invertPan();
    finger = touch.getLocation();
    grip = owner.getParent()->convertToNodeSpace(finger);
    OnTouchMove::onTouchBegan(touch);
}

void Drag::onTouchMoved(const engine::Touch& touch) {
    finger = touch.getLocation();
    // Some devices also report a movement while the finger is still. Then the item stops moving and stays
    // under the finger.
    moved = true;
    translateOwner(getWayToFinger());
}

void Drag::onTouchPressed() {
    if (const Point way = getWayToFinger(); way != Point()) translateOwner(way);
    if ((!moved && dragged == Point()) || !isInHand()) return;
    holdOwner();
    holdBody(owner);
}

void Drag::holdOwner() { engine::Scheduler::takeOver(owner, engine::Aspect::Place); }

Point Drag::getWayToFinger() {
    if (!owner.getParent()) return {};
    const Point there = owner.getParent()->convertToNodeSpace(finger),
                way = there - std::exchange(grip, there);
    return way.isFinite() ? way : Point();
}

void Drag::onCarriedAlong(Point way) {
    start += way;
    grip += way;
}

void Drag::translateOwner(Point way) {
    if (!isInHand()) return;
    Point from = owner.getPosition(), to = limits.hold(from + way);
    if (lockX) to.x = from.x;
    if (lockY) to.y = from.y;
    if (Point fromStart = to - start; fromStart.length() > radiusLimit)
        to = start + fromStart / fromStart.length() * radiusLimit;
    owner.setPosition(to);
    dragged += to - from;
    holdOwner();
    holdBody(owner);
}

DragWithScale::DragWithScale(PageItem& owner, const Ptr<DTODragWithScale>& description)
    : Drag(owner, description), minScale(description->getDtoScaleMin()),
      begin(owner.getOriginalPosition()), rightPosition{description->getRightPositionX(),
                                                        description->getRightPositionY()} {}

void DragWithScale::onTouchPressed() {
    Drag::onTouchPressed();
    float now = owner.getPosition().x, wholeWay = rightPosition.x - begin.x;
    if (now < begin.x || wholeWay == 0) return;
    owner.setScale(std::max((rightPosition.x - now) / wholeWay, minScale));
}

} // namespace pagemoor
