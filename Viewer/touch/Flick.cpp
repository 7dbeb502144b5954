#include "Viewer/touch/Flick.h"

#include "Viewer/body/PhysicsBody.h"
#include "Viewer/body/PhysicsManager.h"
#include "Viewer/book/Page.h"
#include "utility/Log.h"

namespace pagemoor {

namespace {

/// The speed of the finger is measured over this time, in seconds. A single frame would be too short and too
/// irregular.
constexpr float measuringTime = 0.1f;

} // namespace

Flick::Flick(PageItem& owner, const Ptr<DTOFlick>& record)
    : Drag(owner, record), actionAfterTouchEnded(record->getActionAfterTouchEnded()),
      keepsUpright(record->getDisRotation()), impulseScale(record->getImpulseScale()) {
    if (!cast<DTOPhysicsBody>(owner.getDTO()->getBehavior()))
        kiv::util::log::Log::WriteError(
            "\"Flick\" has no effect, because this item has no \"Physics Body\" in \"Behavior\"");
}

PhysicsBody* Flick::getBody() const {
    auto* body = PhysicsBody::findFor(owner);
    return body && body->isPhysicsOn() ? body : nullptr;
}

void Flick::onTouchBegan(const engine::Touch& touch) {
    Drag::onTouchBegan(touch);
    auto* body = getBody();
    if (!body) return;
    body->holdByFinger();
    isTouched = true;
    recentMovements.clear();
    lastPosition = body->getPositionInWorld();
}

void Flick::onTouchMoved(const engine::Touch& touch) {
    if (getBody()) Drag::onTouchMoved(touch);
}

void Flick::onTouchPressed() {
    auto* body = getBody();
    if (!body || !followsFinger()) return;
    Drag::onTouchPressed();
    body->holdByFinger();
    if (keepsUpright) owner.setRotation(0);
}

void Flick::update(float dt) {
    frameSeconds = dt;
    if (auto* body = getBody(); isTouched && body) recordMovement(*body);
}

void Flick::recordMovement(const PhysicsBody& body) {
    Point now = body.getPositionInWorld();
    recentMovements.push_back({frameSeconds, now - std::exchange(lastPosition, now)});
    float time = 0;
    for (const auto& step : recentMovements) time += step.time;
    for (; time - recentMovements.front().time > measuringTime - engine::Task::timeTolerance;
         recentMovements.pop_front())
        time -= recentMovements.front().time;
}

/// Returns the speed of the item in points per second, or 0 after a tap.
Point Flick::getSpeed() const {
    if (!owner.isDragged()) return {};
    Movement all{};
    for (const auto& [time, way] : recentMovements) all = {all.time + time, all.offset + way};
    return all.time > 0 ? all.offset / all.time : Point();
}

void Flick::onTouchEnded(const engine::Touch& touch) {
    auto* body = getBody();
    if (!body) return onTouchLost();
    OnTouchMove::onTouchEnded(touch);
    if (body->getPositionInWorld() != lastPosition)
        recordMovement(*body); // adds the movement since the last frame
    isTouched = false;
    // Compatibility: in existing books, "Impulse Scale" is a factor for the distance that the item moves in
    // 1/60 s.
    constexpr float frame = 1 / 60.0f;
    const float metre = owner.getPage().getPhysicsManager()->getPointsPerMetre();
    const Point impulse = getSpeed() * (frame * metre * impulseScale);
    // An item with "Enable Gravity" 0 hangs until the reader touches it.
    body->SetGravity(body->getGravityScale());
    if (followsFinger()) body->applyLinearImpulse({impulse.x, impulse.y});
    owner.runActionById(actionAfterTouchEnded);
}

void Flick::onTouchLost() {
    Drag::onTouchLost();
    isTouched = false;
}

} // namespace pagemoor
