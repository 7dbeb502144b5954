#include "Viewer/touch/PMRotation.h"

#include "Viewer/book/Page.h"
#include "Viewer/touch/Turn.h"

namespace pagemoor {

namespace {

/// Converts a speed per second to a speed per frame.
constexpr float inFrame(float speed) { return speed / 60; }

} // namespace

PMRotation::PMRotation(PageItem& owner, const Ptr<DTOPMRotation>& description)
    : OnTouchMove(owner, description),
      description(description), centre{description->getRotationCenterX(), description->getRotationCenterY()},
      glide(description->getDamping(), inFrame(0.1f)) {}

Point PMRotation::onPage(Point world) const { return owner.getPage().convertToPanZoomLayerPoint(world); }

void PMRotation::turn(float radians) {
    float degrees = kiv::math::radiansToDegrees(radians);
    const Affine space = owner.getParent()->nodeToWorld();
    const bool isMirrored = space.a * space.d < space.b * space.c;
    owner.setRotation(owner.getRotation() +
                      (description->getInverseDirection() != isMirrored ? -degrees : degrees));
}

void PMRotation::onTouchBegan(const engine::Touch& touch) {
    OnTouchMove::onTouchBegan(touch);
    pan.stopPan();
    if (description->getUseAnchorPointAsRotationCenter()) centre = onPage(owner.convertToWorldSpaceAR({}));
    glide.hold();
    last = lastInFrame = onPage(touch.getLocation());
}

void PMRotation::onTouchMoved(const engine::Touch& touch) {
    last = onPage(touch.getLocation());
    float way = turnBetween(onPage(touch.getPreviousLocation()) - centre, last - centre);
    turn(way);
    glide.drag(way);
}

void PMRotation::onTouchPressed() {
    OnTouchMove::onTouchPressed();
    if (!description->getEnableInertia()) return;
    Point from = std::exchange(lastInFrame, last) - centre, to = last - centre;
    // A rotation is complete when the finger passes the left side of the centre.
    if (from.x < 0 && to.x < 0 && (from.y < 0) != (to.y < 0))
        owner.runActionById(description->getActionOnRotate360o());
}

void PMRotation::onTouchEnded(const engine::Touch& touch) {
    OnTouchMove::onTouchEnded(touch);
    constexpr float fastest = inFrame(400);
    glide.setSpeed(std::clamp(glide.getSpeed(), -fastest, fastest));
    glide.letGo(description->getEnableInertia() ? 0.2f : 0);
}

void PMRotation::update(float dt) {
    if (float way = glide.step(dt); way != 0) turn(way);
}

} // namespace pagemoor
