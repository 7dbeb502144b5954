#include "Viewer/touch/Flick.h"

#include "Viewer/body/PhysicsBody.h"
#include "Viewer/body/PhysicsManager.h"
#include "Viewer/book/Page.h"

namespace pagemoor {

namespace {

Point wholePoints(Point p) { return {std::trunc(p.x), std::trunc(p.y)}; }

} // namespace

Flick::Flick(PageItem& owner, const Ptr<DTOFlick>& description)
    : Drag(owner, description), actionAfterTouchEnded(description->getActionAfterTouchEnded()),
      keepsUpright(description->getDisRotation()), impulseScale(description->getImpulseScale()) {}

bool Flick::isPhysicsOn() const { return PhysicsBody::of(owner) && PhysicsBody::of(owner)->isPhysicsOn(); }

void Flick::holdStill() {
    auto* body = PhysicsBody::of(owner);
    if (!gravityScale) gravityScale = body->getBody()->GetGravityScale();
    body->setAngularVelocity(0);
    body->setLinearVelocity({0, 0});
    body->SetGravity(0);
}

void Flick::letFall() {
    if (gravityScale && PhysicsBody::of(owner)) PhysicsBody::of(owner)->SetGravity(*gravityScale);
    gravityScale.reset();
}

void Flick::onTouchBegan(const engine::Touch& touch) {
    Drag::onTouchBegan(touch);
    if (!isPhysicsOn()) return;
    holdStill();
    velocity = {};
    last = wholePoints(owner.getPosition());
}

void Flick::onTouchMoved(const engine::Touch& touch) {
    if (isPhysicsOn()) Drag::onTouchMoved(touch);
}

void Flick::onTouchPressed() {
    if (!isPhysicsOn()) return;
    Drag::onTouchPressed();
    holdStill();
    if (keepsUpright) owner.setRotation(0);
    auto* physics = owner.getPage().getPhysicsManager();
    float scale = physics ? physics->getPointsPerMetre() : 0;
    Point now = wholePoints(owner.getPosition()), way = now - std::exchange(last, now);
    velocity = way * scale;
}

void Flick::onTouchEnded(const engine::Touch& touch) {
    if (!isPhysicsOn()) return onTouchLost();
    Drag::onTouchEnded(touch);
    letFall();
    PhysicsBody::of(owner)->applyLinearImpulse({impulseScale * velocity.x, impulseScale * velocity.y});
    owner.runActionById(actionAfterTouchEnded);
}

void Flick::onTouchLost() {
    Drag::onTouchLost();
    letFall();
}

} // namespace pagemoor
