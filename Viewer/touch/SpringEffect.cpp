#include "Viewer/touch/SpringEffect.h"

#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"
#include "utility/Random.h"

namespace pagemoor {

SpringEffect::SpringEffect(PageItem& owner, const Ptr<DTOSpringEffect>& record)
    : Drag(owner, record), frequency(record->getFrequency()), damping(record->getDamping()),
      shakeRadius(record->getShakeRadiusOnTouch()), springSound(record->getSpringSoundEffect()) {
    PlatformSpecifics::loadSoundEffect(springSound);
}

Ptr<engine::Action> SpringEffect::createActionsInSequence(Point currentOffset, Point displacement,
                                                          float frequency, float damping) {
    constexpr std::size_t mostSwings = 1000;
    constexpr float smallestSwing = 3;
    if (displacement == Point()) return engine::delay(0);
    std::vector<Point> turns{currentOffset};
    Point swing = -displacement;
    do {
        turns.push_back(swing);
        // Each swing must end on the other side, so the factor must not be negative.
        swing = -swing * std::clamp(1 - damping, 0.0f, 1.0f);
    } while (swing.length() > smallestSwing && turns.size() <= mostSwings);
    const float duration = frequency > 0 ? 0.5f / frequency * float(turns.size()) : 0;
    return engine::moveThroughOffsets(duration, std::move(turns));
}

void SpringEffect::onTouchBegan(const engine::Touch& touch) {
    Drag::onTouchBegan(touch);
    // If the item is touched while it swings, its original position is its current position without the
    // offset of the swing.
    if (swingAction && swingAction->isScheduled())
        draggedOffset = {swingAction->getTemporaryPositionOffset().a,
                         swingAction->getTemporaryPositionOffset().b};
    initialPosition = owner.getPosition() - draggedOffset;
    run(engine::delay(engine::Task::infiniteDuration));
}

void SpringEffect::onTouchMoved(const engine::Touch& touch) {
    moveBackToFinger();
    Drag::onTouchMoved(touch);
}

void SpringEffect::onTouchPressed() {
    moveBackToFinger();
    Drag::onTouchPressed();
}

void SpringEffect::onMovedByContainer(Point offset) {
    Drag::onMovedByContainer(offset);
    draggedPosition += offset;
}

void SpringEffect::moveBackToFinger() {
    if (fingerHasMoved) translateOwner(draggedPosition - owner.getPosition());
}

void SpringEffect::onTouchEnded(const engine::Touch& touch) {
    panOverride.restorePanning();
    // A cancelled touch ends at an infinite position. It does not count as a tap.
    const bool wasCancelled = !touch.getLocation().isFinite();
    if (!wasCancelled && (!owner.isDragged() || draggedOffset == Point())) shakeItem();
    startSwinging();
    PMAudioManager::sharedInstance().effects.play(springSound, false);
}

void SpringEffect::onTouchLost() {
    Drag::onTouchLost();
    if (swingAction) startSwinging();
}

void SpringEffect::startSwinging() {
    run(createActionsInSequence(draggedOffset, draggedOffset, frequency, damping));
}

void SpringEffect::run(Ptr<engine::Action> action) {
    owner.stopAction(swingAction.get());
    swingAction = owner.runAction(std::move(action));
    preventMovementByActions();
}

void SpringEffect::preventMovementByActions() {
    draggedPosition = owner.getPosition();
    if (swingAction) swingAction->setTemporaryPositionOffset({draggedOffset.x, draggedOffset.y});
}

void SpringEffect::shakeItem() {
    const Point way{kiv::util::Random::nextSignedFraction(), kiv::util::Random::nextSignedFraction()};
    if (way != Point()) translateOwner(way / way.length() * shakeRadius);
}

} // namespace pagemoor
