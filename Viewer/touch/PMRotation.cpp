#include "Viewer/touch/PMRotation.h"

#include "Viewer/book/Page.h"
#include "Viewer/touch/FingerRotation.h"

namespace pagemoor {

namespace {

/// Converts a speed per second to a speed per frame.
constexpr float toFrameSpeed(float speed) { return speed / 60; }

} // namespace

PMRotation::PMRotation(PageItem& owner, const Ptr<DTOPMRotation>& record)
    : OnTouchMove(owner, record), record(record),
      centre{record->getRotationCenterX(), record->getRotationCenterY()},
      inertialMotion(record->getDamping(), toFrameSpeed(0.1f)) {}

Point PMRotation::convertToPage(Point world) const {
    return owner.getPage().convertToPanZoomLayerPoint(world);
}

void PMRotation::rotateItem(float radians) {
    float degrees = kiv::math::radiansToDegrees(radians);
    const Affine space = owner.getParent()->getTransformToWorld();
    const bool isMirrored = space.a * space.d < space.b * space.c;
    owner.setRotation(owner.getRotation() +
                      (record->getInverseDirection() != isMirrored ? -degrees : degrees));
}

void PMRotation::onTouchBegan(const engine::Touch& touch) {
    OnTouchMove::onTouchBegan(touch);
    panOverride.preventPanning();
    if (record->getUseAnchorPointAsRotationCenter())
        centre = convertToPage(owner.convertAnchorOffsetToWorld({}));
    inertialMotion.beginDrag();
    lastFingerPosition = fingerPositionInLastFrame = convertToPage(touch.getLocation());
}

void PMRotation::onTouchMoved(const engine::Touch& touch) {
    lastFingerPosition = convertToPage(touch.getLocation());
    float way =
        getRotationBetween(convertToPage(touch.getPreviousLocation()) - centre, lastFingerPosition - centre);
    rotateItem(way);
    inertialMotion.moveWithFinger(way);
}

void PMRotation::onTouchPressed() {
    OnTouchMove::onTouchPressed();
    if (!record->getEnableInertia()) return;
    Point from = std::exchange(fingerPositionInLastFrame, lastFingerPosition) - centre,
          to = lastFingerPosition - centre;
    // Each time the finger passes the left side of the centre, in either direction, this counts as a full
    // rotation.
    if (from.x < 0 && to.x < 0 && (from.y < 0) != (to.y < 0))
        owner.runActionById(record->getActionOnRotate360o());
}

void PMRotation::onTouchEnded(const engine::Touch& touch) {
    OnTouchMove::onTouchEnded(touch);
    constexpr float fastest = toFrameSpeed(400);
    inertialMotion.setSpeed(std::clamp(inertialMotion.getSpeed(), -fastest, fastest));
    inertialMotion.endDrag(record->getEnableInertia() && owner.isDragged() ? 0.2f : 0);
}

void PMRotation::update(float dt) {
    if (float way = inertialMotion.step(dt); way != 0) rotateItem(way);
}

} // namespace pagemoor
