#include "Viewer/touch/Drag.h"

#include "Viewer/body/PhysicsBody.h"

namespace pagemoor {

namespace {

void holdPhysicsBody(PageItem& item) {
    if (auto* body = PhysicsBody::findFor(item)) body->holdByFinger();
}

} // namespace

Drag::Drag(PageItem& owner, const Ptr<DTODrag>& description)
    : OnTouchMove(owner, description), start(owner.getPosition()),
      radiusLimit(std::max(0.0f, description->getRadiusLimit())), limits(*description),
      lockX(description->getDoNotDragXAxis()), lockY(description->getDoNotDragYAxis()) {}

void Drag::onEnter() { start = owner.getPosition(); }

void Drag::onTouchBegan(const engine::Touch& touch) {
    dragOffset = {};
    fingerHasMoved = false;
    touchTriggerFrame = engine::Scheduler::shared().getTriggerFrame();
    if (owner.getActive()) pan.invertPanning();
    fingerPosition = touch.getLocation();
    lastFingerInParent = owner.getParent()->convertToNodeSpace(fingerPosition);
    OnTouchMove::onTouchBegan(touch);
}

void Drag::onTouchMoved(const engine::Touch& touch) {
    fingerPosition = touch.getLocation();
    // After the first reported movement, actions that began before the touch can no longer move the item.
    // Some devices report movements even while the finger is still.
    fingerHasMoved = true;
    translateOwner(takeFingerMovement());
}

void Drag::onTouchPressed() {
    if (const Point way = takeFingerMovement(); way != Point()) translateOwner(way);
    if ((!fingerHasMoved && dragOffset == Point()) || !followsFinger()) return;
    overrideOlderActions();
    holdPhysicsBody(owner);
}

void Drag::overrideOlderActions() { engine::Scheduler::revokeControl(owner, engine::Aspect::Place); }

Point Drag::takeFingerMovement() {
    if (!owner.getParent()) return {};
    const Point there = owner.getParent()->convertToNodeSpace(fingerPosition),
                way = there - std::exchange(lastFingerInParent, there);
    return way.isFinite() ? way : Point();
}

void Drag::onMovedByContainer(Point offset) {
    start += offset;
    lastFingerInParent += offset;
}

void Drag::translateOwner(Point offset) {
    if (!followsFinger()) return;
    Point from = owner.getPosition(), to = limits.clamp(from + offset);
    if (lockX) to.x = from.x;
    if (lockY) to.y = from.y;
    if (Point fromStart = to - start; fromStart.length() > radiusLimit)
        to = start + fromStart / fromStart.length() * radiusLimit;
    owner.setPosition(to);
    dragOffset += to - from;
    overrideOlderActions();
    holdPhysicsBody(owner);
}

DragWithScale::DragWithScale(PageItem& owner, const Ptr<DTODragWithScale>& description)
    : Drag(owner, description), minScale(description->getDtoScaleMin()),
      startPosition(owner.getOriginalPosition()), correctPosition{description->getRightPositionX(),
                                                                  description->getRightPositionY()} {}

void DragWithScale::onTouchPressed() {
    Drag::onTouchPressed();
    float now = owner.getPosition().x, wholeWay = correctPosition.x - startPosition.x;
    if (now < startPosition.x || wholeWay == 0) return;
    owner.setScale(std::max((correctPosition.x - now) / wholeWay, minScale));
}

} // namespace pagemoor
