/*
 * Turns an item around a centre as the finger moves, and lets it spin on after release when
 * inertia is enabled. Moves turn the item at once, while onTouchPressed measures the speed between
 * two of its calls; the end of the touch scales that speed and update uses it up. Finger and
 * anchor are converted to the page's pan and zoom layer, so that their angles agree.
 */
#include "Viewer/pm/book/page/item/touch/PMRotation.h"

#include "Viewer/pm/book/ProductManager.h"
#include "Viewer/pm/book/page/BasePage.h"
#include "Viewer/pm/book/page/item/action/ActionDelegate.h"
#include "Viewer/pm/book/page/item/touch/Turn.h"
#include "utility/Clock.h"

namespace pagemoor {

namespace {

Point onPage(Point world) {
    auto* page = ProductManager::sharedInstance().getCurrentPage();
    return page ? page->convertToPanZoomLayerPoint(world) : world;
}

double now() { return double(kiv::util::Clock::processorTime()) / 1e6; }

} // namespace

PMRotation::PMRotation(PageItem& owner, const Ptr<DTOPMRotation>& description)
    : OnTouchMove(owner, description),
      description(description), centre{description->getRotationCenterX(), description->getRotationCenterY()} {
}

void PMRotation::turn(float radians) {
    float degrees = kiv::math::radiansToDegrees(radians);
    owner.setRotation(owner.getRotation() + (description->getInverseDirection() ? -degrees : degrees));
}

void PMRotation::onTouchBegan(const engine::Touch& touch) {
    OnTouchMove::onTouchBegan(touch);
    pan.stopPan();
    // Found anew at each touch, since the item may have moved; otherwise the centre from the
    // description stays.
    if (description->getUseAnchorPointAsRotationCenter()) centre = onPage(owner.convertToWorldSpaceAR({}));
    spinning = false;
    last = lastInFrame = onPage(touch.getLocation());
    lastTime = now();
}

void PMRotation::onTouchMoved(const engine::Touch& touch) {
    last = onPage(touch.getLocation());
    turn(turnBetween(onPage(touch.getPreviousLocation()) - centre, last - centre));
}

void PMRotation::onTouchPressed() {
    OnTouchMove::onTouchPressed();
    if (!description->getEnableInertia()) return;
    // The exchange yields the finger's place at the last call and stores the present one for the
    // next.
    Point from = std::exchange(lastInFrame, last) - centre, to = last - centre;
    // A turn is whole when the finger comes past the left.
    if (from.x < 0 && to.x < 0 && (from.y < 0) != (to.y < 0))
        owner.getActionDelegate().runActionById(description->getActionOnRotate360o());
    double time = now(), passed = time - std::exchange(lastTime, time);
    // With no time passed the former speed stays, which avoids a division by 0.
    if (passed > 0) speed = float(turnBetween(from, to) / passed);
}

void PMRotation::onTouchEnded(const engine::Touch& touch) {
    OnTouchMove::onTouchEnded(touch);
    constexpr float fastest = 400;
    // Limited first, then divided: 500 becomes 400 and then 80, and -500 becomes -80.
    speed = std::clamp(speed, -fastest, fastest) / 5;
    spinning = description->getEnableInertia();
}

void PMRotation::update(float dt) {
    constexpr float standstill = 0.1f;
    // With a damping of 2, a speed of 80 halves at each update and falls below the limit after
    // ten.
    if (!spinning || std::abs(speed) <= standstill) return;
    turn(speed * dt);
    speed /= description->getDamping();
}

} // namespace pagemoor
