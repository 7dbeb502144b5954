#include "Viewer/touch/CatapultShooting.h"

namespace pagemoor {

namespace {

constexpr Point noDirection{999999, 999999};

/// Returns the direction of an offset in degrees from 0 to 360. 0 is to the right, and angles increase
/// counter-clockwise. Returns NaN if the offset is 0.
float getDirectionInDegrees(Point way) {
    float degrees = kiv::math::radiansToDegrees(std::atan2(way.y, way.x));
    if (way == Point()) return std::numeric_limits<float>::quiet_NaN();
    return degrees < 0 ? degrees + 360 : degrees;
}

} // namespace

CatapultShooting::CatapultShooting(PageItem& owner, const Ptr<DTOCatapultShooting>& record)
    : Drag(owner, record), duration(record->getDuration()), maxAngleDeviation(record->getDegreesLimit()),
      hasDirection(record->getDirection() != noDirection && record->getDirection() != Point()) {
    Point direction = record->getDirection();
    isFlightLineSteep = std::abs(direction.y) > std::abs(direction.x);
    directionAngle = getDirectionInDegrees(direction);
    flightLineSlope = direction.y / direction.x;
}

Point CatapultShooting::moveByEquation(Point p) const {
    if (isFlightLineSteep) return {initialPosition.x + (p.y - initialPosition.y) / flightLineSlope, p.y};
    return {p.x, initialPosition.y + (p.x - initialPosition.x) * flightLineSlope};
}

void CatapultShooting::onTouchBegan(const engine::Touch& touch) {
    owner.setActive(false);
    panOverride.preventPanning();
    Drag::onTouchBegan(touch);
    initialPosition = owner.getPosition(); // an action may have moved the item since its last flight
}

void CatapultShooting::onTouchMoved(const engine::Touch& touch) {
    if (!hasDirection) return Drag::onTouchMoved(touch);
    Point way = owner.getParent()->convertOffsetToNodeSpace(touch.getPreviousLocation(), touch.getLocation());
    float angle = getDirectionInDegrees(way);
    // Compatibility: the comparison ignores that 0 and 360 degrees are the same direction. If this was
    // corrected, some items in existing books could be pulled in more directions.
    if (angle > directionAngle - maxAngleDeviation && angle <= directionAngle + maxAngleDeviation)
        translateOwner(moveByEquation(initialPosition + way) - initialPosition);
}

void CatapultShooting::onTouchPressed() {
    if (!hasDirection) Drag::onTouchPressed();
}

void CatapultShooting::onTouchEnded(const engine::Touch& touch) {
    OnTouchMove::onTouchEnded(touch);
    if (!owner.isDragged()) translateOwner(-draggedOffset); // a tap does not pull the item
    constexpr float rounding = 0.01f;
    if (Point pulled = owner.getPosition() - initialPosition; pulled.length() > rounding)
        shootItem(pulled);
    else
        owner.setActive(true);
}

void CatapultShooting::onTouchLost() {
    Drag::onTouchLost();
    owner.setActive(true);
}

void CatapultShooting::shootItem(Point pulledOffset) {
    // The flight ends at this distance from the origin of the parent's coordinates. Compatibility: if the
    // distance was measured from the item, the items in existing books would fly to other positions.
    constexpr float range = 1600;
    Point target = initialPosition;
    float time = duration / 2;
    if (pulledOffset.length() >= 0.9f * radiusLimit) {
        target = pulledOffset / pulledOffset.length() * -range;
        if (hasDirection) target = moveByEquation(target);
        time = duration * radiusLimit / pulledOffset.length();
    }
    auto rest = engine::createCallAction([this] { owner.setActive(true); });
    // `runUnstoppableAction` is not used here, because the book may stop the flight, for example at a
    // collision.
    owner.runAction(engine::sequence({engine::moveTo(time, target), rest}));
}

} // namespace pagemoor
