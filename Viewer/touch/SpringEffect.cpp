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

Ptr<engine::Action> SpringEffect::createActionsInSequence(Point origin, Point displacement, Point direction,
                                                          float frequency, float damping) {
    constexpr int mostSwings = 1000;
    constexpr float smallestSwing = 3;
    std::vector<Ptr<engine::Action>> moves;
    if (displacement == Point()) return engine::sequence(moves);
    float halfSwing = frequency > 0 ? 0.5f / frequency : 0;
    float amplitude = displacement.length(), side = -1;
    do {
        moves.push_back(engine::moveTo(halfSwing, origin + direction * (side * amplitude)));
        side = -side;
        amplitude *= 1 - damping;
    } while (amplitude > smallestSwing && moves.size() < mostSwings);
    moves.push_back(engine::moveTo(halfSwing, origin));
    return engine::sequence(moves);
}

void SpringEffect::onTouchBegan(const engine::Touch& touch) {
    // An item that is caught in its swing still belongs where it came from.
    if (swing && !swing->isDone())
        owner.stopAction(swing.get());
    else
        start = owner.getPosition();
    Drag::onTouchBegan(touch);
    moved = false;
}

void SpringEffect::onTouchMoved(const engine::Touch& touch) {
    Drag::onTouchMoved(touch);
    moved = true;
}

void SpringEffect::onTouchEnded(const engine::Touch&) {
    pan.release();
    if (!moved || owner.getPosition() == start) shake();
    if (Point way = owner.getPosition() - start; way != Point())
        swing = owner.runAction(createActionsInSequence(start, way, way / way.length(), frequency, damping));
    PMAudioManager::sharedInstance().effects.play(springSound, false);
}

void SpringEffect::shake() {
    auto draw = [] { return float(2 * kiv::util::Random::fraction() - 1); };
    Point way{draw(), draw()};
    if (way != Point()) translateOwner(way / way.length() * shakeRadius);
}

} // namespace pagemoor
