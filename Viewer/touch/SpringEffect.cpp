#include "Viewer/touch/SpringEffect.h"

#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"
#include "utility/Random.h"

namespace pagemoor {

SpringEffect::SpringEffect(PageItem& owner, const Ptr<DTOSpringEffect>& description)
    : Drag(owner, description), frequency(description->getFrequency()), damping(description->getDamping()),
      shakeRadius(description->getShakeRadiusOnTouch()), springSound(description->getSpringSoundEffect()) {
    PlatformSpecifics::loadSoundEffect(springSound);
}

Ptr<engine::Action> SpringEffect::createActionsInSequence(Point now, Point displacement, float frequency,
                                                          float damping) {
    constexpr std::size_t mostSwings = 1000;
    constexpr float smallestSwing = 3;
    if (displacement == Point()) return engine::delay(0);
    std::vector<Point> turns{now};
    Point swing = -displacement;
    do {
        turns.push_back(swing);
        swing = -swing * std::clamp(1 - damping, -1.0f, 1.0f); // a larger factor would make the swings longer
    } while (swing.length() > smallestSwing && turns.size() <= mostSwings);
    const float duration = frequency > 0 ? 0.5f / frequency * float(turns.size()) : 0;
    return engine::swing(duration, std::move(turns));
}

void SpringEffect::onTouchBegan(const engine::Touch& touch) {
    Drag::onTouchBegan(touch);
    // If the item is touched while it swings, its original position is its current position without the
    // offset of the swing.
    if (swing && swing->isScheduled()) dragged = {swing->getSwing().a, swing->getSwing().b};
    start = owner.getPosition() - dragged;
    run(engine::delay(engine::Task::allTime));
}

void SpringEffect::onTouchMoved(const engine::Touch& touch) {
    stayUnderFinger();
    Drag::onTouchMoved(touch);
}

void SpringEffect::onTouchPressed() {
    stayUnderFinger();
    Drag::onTouchPressed();
}

void SpringEffect::onCarriedAlong(Point way) {
    Drag::onCarriedAlong(way);
    heldAt += way;
}

void SpringEffect::stayUnderFinger() {
    if (moved) translateOwner(heldAt - owner.getPosition());
}

void SpringEffect::onTouchEnded(const engine::Touch& touch) {
    pan.release();
    // A cancelled touch ends at an infinite position. It is no tap.
    const bool wasCancelled = !touch.getLocation().isFinite();
    if (!wasCancelled && (!owner.isDragged() || dragged == Point())) shake();
    swingBack();
    PMAudioManager::sharedInstance().effects.play(springSound, false);
}

void SpringEffect::onTouchLost() {
    Drag::onTouchLost();
    if (swing) swingBack();
}

void SpringEffect::swingBack() { run(createActionsInSequence(dragged, dragged, frequency, damping)); }

void SpringEffect::run(Ptr<engine::Action> action) {
    owner.stopAction(swing.get());
    swing = owner.runAction(std::move(action));
    holdOwner();
}

void SpringEffect::holdOwner() {
    heldAt = owner.getPosition();
    if (swing) swing->setSwing({dragged.x, dragged.y});
}

void SpringEffect::shake() {
    const Point way{kiv::util::Random::deviation(), kiv::util::Random::deviation()};
    if (way != Point()) translateOwner(way / way.length() * shakeRadius);
}

} // namespace pagemoor
