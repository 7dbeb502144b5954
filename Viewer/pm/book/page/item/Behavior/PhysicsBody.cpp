/*
 * Ties a page item to a Box2D body. Before a physics step the body is put where the item is, and
 * after the step the item follows the body. On the way, points become metres, degrees become
 * radians with the opposite sign, and places pass between the parent of the item and the space of
 * the bodies. Without a physics manager there is no body, and the methods do nothing with it.
 * Collisions are remembered for a moment, so that a stuck body can be nudged free.
 */
#include "Viewer/pm/book/page/item/Behavior/PhysicsBody.h"

#include "Viewer/pm/book/ProductManager.h"
#include "Viewer/pm/book/page/BasePage.h"
#include "Viewer/pm/book/page/PhysicsManager.h"
#include "Viewer/pm/book/page/item/Behavior/Polygon.h"
#include "Viewer/pm/book/page/item/Shape.h"
#include "Viewer/pm/book/page/item/popup/PMPopup.h"

namespace pagemoor {

namespace {

// At 60 frames a second, a collision is forgotten after about 12 frames, unless another one
// restarts the timer.
constexpr float collisionMemory = 0.2f; ///< seconds
// Mass is area times density: an outline of 1 by 2 metres weighs 4 kilograms.
constexpr float density = 2;
/// A spin that nobody sees, but that frees a body which hangs in another one.
constexpr float nudge = 0.01f;

/// The layer whose space bodies live in; null for the screen itself.
engine::Node* bodySpace(const PageItem& item) {
    // Callers take null to mean that screen coordinates serve as body coordinates without
    // conversion.
    auto* page = ProductManager::sharedInstance().getCurrentPage();
    return page && !item.getDTO()->getNotAffectedByCamera() ? &page->getCameraLayer() : nullptr;
}

} // namespace

// The base class is initialised before the members, so it still gets the record before description
// takes it over by move.
PhysicsBody::PhysicsBody(Ptr<DTOPhysicsBody> dto, PageItem& item)
    : ImmaterialBody(dto, item, Registered::No), description(std::move(dto)),
      physics(ProductManager::sharedInstance().currentPhysicsManager), collisionTimer(collisionMemory) {
    if (!physics) return;
    createBody();
    body->SetEnabled(description->getIsPhysicsOn());
    // A scale of 0 switches off gravity alone; forces and impulses still move the body.
    body->SetGravityScale(description->getEnableGravity() ? description->getGravityScale() : 0);
}

PhysicsBody::~PhysicsBody() { PhysicsBody::exit(); }

// May run twice, for example before the destructor: the second time physics is null and nothing is
// left to do.
void PhysicsBody::exit() {
    // The page may be gone already, and its world with all bodies.
    if (physics && physics == ProductManager::sharedInstance().currentPhysicsManager) {
        physics->remove(*this);
        if (body) physics->getWorld().DestroyBody(body);
    }
    // Cleared even if the world is gone, so that later calls find no body instead of a stale
    // pointer.
    physics = nullptr;
    body = nullptr;
}

void PhysicsBody::createBody() {
    b2BodyDef def;
    // The number in the record must follow the order of Box2D: 0 static, 1 kinematic, 2 dynamic.
    def.type = b2BodyType(description->getBodyType());
    // If a metre had 32 points, an item at x = 64 would start at 2 metres. This place is counted
    // in the parent; updatePositionFromGraphics later sets the one in the space of the bodies.
    def.position = {item.getPosition().x / physics->getPointsPerMetre(),
                    item.getPosition().y / physics->getPointsPerMetre()};
    // Keeps a fast body from passing through other moving bodies within one step.
    def.bullet = true;
    // Whoever reads this pointer must cast it back to ImmaterialBody*, since the address of
    // another class in the hierarchy may differ.
    def.userData.pointer = reinterpret_cast<std::uintptr_t>(static_cast<ImmaterialBody*>(this));
    body = physics->getWorld().CreateBody(&def);
    // Without a shape, the body has no fixtures and is not added to the physics manager.
    if (!item.getShape()) return;
    createFixtures();
    giveWeight();
    physics->add(*this);
}

void PhysicsBody::createFixtures() {
    const Shape& shape = *item.getShape();
    // Cached shapes bring their own fixtures, so the scaling below is not applied to them.
    if (auto* named = dynamic_cast<const ShapeFromCache*>(&shape))
        return physics->getCache().addFixturesToBody(*body, named->getBodyName());

    // Bodies know no scale: theirs is as large as the item is seen.
    Point origin = shape.getOrigin() / physics->getPointsPerMetre(), scale = shape.getShapeScale();
    for (const auto& outline : shape.getB2Shapes()) {
        // Only polygons are expected; std::get throws for any other kind of outline.
        const auto& polygon = std::get<b2PolygonShape>(outline);
        std::vector<b2Vec2> corners(polygon.m_vertices, polygon.m_vertices + polygon.m_count);
        // Shifted first, then scaled: a corner at 1 with origin 0.5 and scale 2 lands at 3, not at
        // 2.5.
        for (auto& corner : corners)
            corner = {(corner.x + origin.x) * scale.x, (corner.y + origin.y) * scale.y};
        // An outline that makes no polygon is left out. Box2D copies the shape, so the local one
        // may end here.
        if (auto scaled = makePolygon(corners)) body->CreateFixture(&*scaled, density);
    }
}

/// Stuff without weight falls like anything else. A body without an outline stays: nothing would stop it.
void PhysicsBody::giveWeight() {
    if (body->GetType() != b2_dynamicBody || body->GetMass() > 0 || !body->GetFixtureList()) return;
    // The rotational inertia is 0, so collisions and angular impulses do not turn such a body.
    b2MassData kilogram{1, {0, 0}, 0};
    body->SetMassData(&kilogram);
}

// The fixtures are scaled copies, so a new shape or size needs a new body. Its state is saved
// first, because DestroyBody ends the old one and createBody does not restore it.
void PhysicsBody::renewShape() {
    if (!body) return;
    bool enabled = body->IsEnabled();
    float gravityScale = body->GetGravityScale(), spin = body->GetAngularVelocity();
    b2Vec2 velocity = body->GetLinearVelocity();
    physics->remove(*this);
    physics->getWorld().DestroyBody(body);
    createBody();
    body->SetEnabled(enabled);
    body->SetGravityScale(gravityScale);
    body->SetLinearVelocity(velocity);
    body->SetAngularVelocity(spin);
}

// --- Each frame

void PhysicsBody::updateBehavior(float dt) {
    if (!body) return;
    bool isStatic = body->GetType() == b2_staticBody;
    if (!description->getEnableRotationOnCollision() && !isStatic) body->SetAngularVelocity(0);
    bool hangs =
        collidedRecently && body->GetAngularVelocity() < nudge && body->GetLinearVelocity().Length() == 0;
    // Must follow the reset of the spin above, which would otherwise wipe out the nudge in the
    // same frame.
    if (description->getAvoidLockInOtherShape() && hangs && !isStatic) body->SetAngularVelocity(nudge);
    collisionTimer -= dt;
    if (collisionTimer > 0) return;
    collisionTimer = collisionMemory;
    collidedRecently = false;
}

void PhysicsBody::updateBeforePhysicsStep(float) {
    if (!isPhysicsOn()) return;
    // A closed popup has no room, and one on its way would throw its things about.
    auto* popup = item.findParent<PMPopup>();
    // The exchange stores the new state and returns the old one. A waiting body is put to sleep in
    // each step and woken once when the popup opens; after that it may fall asleep by itself.
    bool waited = std::exchange(waits, popup && !popup->isOpened());
    if (waits || waited) body->SetAwake(!waits);
    if (!waits) updatePositionFromGraphics();
}

void PhysicsBody::updateAfterPhysicsStep(float) {
    if (isPhysicsOn() && !waits) updatePositionFromPhysics();
}

// Needs a parent; updatePositionFromGraphics checks for one before it calls this.
Point PhysicsBody::getPositionInWorld() const {
    Point p = item.getParent()->convertToWorldSpace(item.getPosition());
    auto* space = bodySpace(item);
    return space ? space->convertToNodeSpace(p) : p;
}

void PhysicsBody::updatePositionFromGraphics() {
    if (!item.getParent()) return;
    Point p = getPositionInWorld();
    b2Vec2 metres(p.x / physics->getPointsPerMetre(), p.y / physics->getPointsPerMetre());
    // An item turned by 90 degrees gives about -1.57 radians.
    float angle = -kiv::math::degreesToRadians(item.getRotation());
    // With a value that is not finite, the body keeps its last place.
    if (metres.IsValid() && b2IsValid(angle)) body->SetTransform(metres, angle);
}

void PhysicsBody::updatePositionFromPhysics() {
    if (!item.getParent()) return;
    if (!body->GetPosition().IsValid() || !b2IsValid(body->GetAngle())) {
        // A force without measure threw it out of the world. It stays where it was.
        body->SetLinearVelocity({0, 0});
        body->SetAngularVelocity(0);
        return;
    }
    Point p = Point{body->GetPosition().x, body->GetPosition().y} * physics->getPointsPerMetre();
    if (auto* space = bodySpace(item)) p = space->convertToWorldSpace(p);
    Point place = item.getParent()->convertToNodeSpace(p);
    if (!place.isFinite()) return; // the parent has shrunk to nothing
    item.setPosition(place);
    item.setRotation(-kiv::math::radiansToDegrees(body->GetAngle()));
}

// --- Meeting others

void PhysicsBody::CollidesWithObject(ImmaterialBody* other) {
    // Each new collision starts the full time again.
    collisionTimer = collisionMemory;
    collidedRecently = true;
    ImmaterialBody::CollidesWithObject(other);
}

void PhysicsBody::checkIfInsiteArea() {
    if (!isPhysicsOn()) return;
    for (auto* area : physics->getImmaterialBodies()) {
        // Only the first area that holds the body is told; the loop ends there, before it could go
        // on through a list that the collision may have changed.
        if (!area->isPhysicsOn() || !isInside(*area)) continue;
        // The items are held because the collision may remove either behavior. Each item is then
        // asked whether its behavior is still the same.
        Ptr<PageItem> self = &item, other = &area->getItem();
        CollidesWithObject(area);
        // What the collision set off may have taken the area away.
        if (other->getBehavior() == area)
            area->CollidesWithObject(self->getBehavior() == this ? this : nullptr);
        // No member is used after the collisions, since this body may be gone as well.
        return;
    }
}

bool PhysicsBody::isInside(const ImmaterialBody& area) const {
    const PageItem& place = area.getItem();
    if (!place.getShape()) return false;
    // Only the position of the body counts, so one that merely overlaps the edge is not inside.
    Point centre = Point{body->GetPosition().x, body->GetPosition().y} * physics->getPointsPerMetre();
    if (auto* space = bodySpace(item)) centre = space->convertToWorldSpace(centre);
    // Areas do not turn or grow with their item.
    Point inArea = centre - place.convertToWorldSpace(place.getAnchorPointInPoints());
    return place.getShape()->collides(inArea.x, inArea.y);
}

void PhysicsBody::runRotateAction() {
    const auto& ids = description->getRotateActionIds();
    if (ids.empty() || !item.isVisible()) return;
    std::string id = ids[rotateActionIndex];
    // With three ids the index runs 0, 1, 2, 0. It moves on before the action starts, and a hidden
    // item does not use up its turn.
    rotateActionIndex = (rotateActionIndex + 1) % ids.size();
    item.runActionById(id);
}

// --- Pushed from outside

void PhysicsBody::setIsPhysicsOn(bool on) {
    if (body) body->SetEnabled(on);
}

void PhysicsBody::applyForce(float x, float y) {
    // A force acts during the next step only, so a steady push needs a call for each step. The
    // last argument wakes a sleeping body.
    if (body) body->ApplyForceToCenter({x, y}, true);
}

void PhysicsBody::applyLinearImpulse(b2Vec2 impulse) {
    // Changes the speed at once: an impulse of 4 on 2 kilograms adds 2 metres a second.
    if (body) body->ApplyLinearImpulseToCenter(impulse, true);
}

void PhysicsBody::applyAngularImpulse(float impulse) {
    if (body) body->ApplyAngularImpulse(impulse, true);
}

void PhysicsBody::setAngularVelocity(float velocity) {
    // Lasts only until the next updateBehavior if the record does not enable rotation on
    // collision.
    if (body) body->SetAngularVelocity(velocity);
}

void PhysicsBody::setLinearVelocity(b2Vec2 velocity) {
    if (body) body->SetLinearVelocity(velocity);
}

void PhysicsBody::SetGravity(float scale) {
    // Replaces the scale from the record, and renewShape carries it over to the new body.
    if (body) body->SetGravityScale(scale);
}

} // namespace pagemoor
