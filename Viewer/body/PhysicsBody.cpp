#include "Viewer/body/PhysicsBody.h"

#include "Viewer/assets/Polygon.h"
#include "Viewer/body/PhysicsManager.h"
#include "Viewer/book/Page.h"
#include "Viewer/item/Shape.h"

namespace pagemoor {

namespace {

constexpr float recentCollisionTime = 0.2f; ///< seconds
constexpr float density = 2;
/// An angular velocity that is too small to be seen, but frees a body that is stuck in another one.
constexpr float minAngularVelocity = 0.01f;

/// The shortest distance in points that counts as a movement of an item. Smaller differences between the
/// positions of the item and its body are rounding errors.
constexpr float minMovement = 0.01f;

/// The highest speed at which a rising or sinking platform carries other bodies, in metres per second. A
/// faster body has jumped to its position, and does not carry other bodies.
constexpr float maxLiftSpeed = 30;

/// The maximum number of frames between the start of a "Move By" and the moment when its item becomes a body,
/// if the same touch has caused both.
constexpr int maxSwitchDelay = 2;

b2AABB getBoundingBox(const b2Fixture& fixture) {
    b2AABB box;
    fixture.GetShape()->ComputeAABB(&box, fixture.GetBody()->GetTransform(), 0);
    return box;
}

/// Finds a dynamic body in the area below another body.
struct BodyBelowQuery : b2QueryCallback {
    b2AABB searchArea;
    b2Fixture* own = nullptr; ///< the fixture that moves down
    bool found = false;

    bool ReportFixture(b2Fixture* fixture) override {
        const b2AABB box = getBoundingBox(*fixture);
        found = fixture->GetBody()->GetType() == b2_dynamicBody && b2TestOverlap(box, searchArea) &&
                box.lowerBound.y < searchArea.upperBound.y && !own->IsSensor() && !fixture->IsSensor() &&
                b2ContactFilter().ShouldCollide(own, fixture);
        return !found;
    }
};

/// Returns the layer whose coordinates the physics world uses for this item. Returns null if the camera does
/// not move the item, because the physics world then uses world coordinates.
engine::Node* getBodyLayer(const PageItem& item) {
    return item.getDTO()->getNotAffectedByCamera() ? nullptr : &item.getPage().getCameraLayer();
}

} // namespace

PhysicsBody::PhysicsBody(Ptr<DTOPhysicsBody> record, PageItem& item)
    : ImmaterialBody(record, item, ListedAsArea::No), record(record), collisionTimer(recentCollisionTime) {
    createBody();
    setIsPhysicsOn(record->getIsPhysicsOn());
    body->SetGravityScale(record->getEnableGravity() ? record->getGravityScale() : 0);
}

PhysicsBody::~PhysicsBody() { PhysicsBody::exit(); }

void PhysicsBody::exit() {
    if (physics) physics->remove(*this);
    if (body) physics->getWorld().DestroyBody(body);
    body = nullptr;
    ImmaterialBody::exit();
}

void PhysicsBody::createBody() {
    b2BodyDef def;
    def.type = b2BodyType(record->getBodyType());
    if (const Point p = getPositionInWorld() / physics->getPointsPerMetre(); p.isFinite())
        def.position = {p.x, p.y};
    def.fixedRotation = !record->getEnableRotationOnCollision();
    def.userData.pointer = reinterpret_cast<std::uintptr_t>(static_cast<ImmaterialBody*>(this));
    body = physics->getWorld().CreateBody(&def);
    if (!item.getShape()) return;
    createFixtures();
    ensureMass();
    physics->add(*this);
}

void PhysicsBody::createFixtures() {
    const Shape& shape = *item.getShape();
    if (auto* named = dynamic_cast<const ShapeFromCache*>(&shape))
        return physics->getCache().addFixturesToBody(*body, named->getBodyName());

    // The physics world has no scale, so the outlines are scaled to the displayed size of the item.
    Point origin = shape.getOrigin() / physics->getPointsPerMetre(), scale = shape.getShapeScale();
    for (const auto& outline : shape.getB2Shapes()) {
        const auto& polygon = std::get<b2PolygonShape>(outline);
        std::vector<b2Vec2> corners(polygon.m_vertices, polygon.m_vertices + polygon.m_count);
        for (auto& corner : corners)
            corner = {(corner.x + origin.x) * scale.x, (corner.y + origin.y) * scale.y};
        if (auto scaled = createPolygon(corners)) body->CreateFixture(&*scaled, density);
    }
    // "Scale X" and "Scale Y" of an item do not change the mass of its "Bounding Box". Only an "Action Scale"
    // changes it.
    if (auto* box = dynamic_cast<const ShapeBoundingBox*>(&shape); box && !box->isScaledByAnimation())
        multiplyMass(1 / std::abs(scale.x * scale.y));
}

void PhysicsBody::multiplyMass(float factor) {
    b2MassData data;
    body->GetMassData(&data);
    if (!(data.mass > 0)) return;
    data.mass *= factor;
    data.I *= factor;
    body->SetMassData(&data);
}

/// Gives a mass to a body whose material has none, so that it falls. A body without an outline must not fall,
/// because nothing would stop it.
void PhysicsBody::ensureMass() {
    if (body->GetType() != b2_dynamicBody || body->GetMass() > 0 || !body->GetFixtureList()) return;
    b2MassData kilogram{1, {0, 0}, 0};
    body->SetMassData(&kilogram);
}

void PhysicsBody::renewShape() {
    if (!body) return;
    float gravityScale = body->GetGravityScale(), spin = body->GetAngularVelocity();
    b2Vec2 velocity = body->GetLinearVelocity();
    physics->remove(*this);
    physics->getWorld().DestroyBody(body);
    createBody();
    setIsPhysicsOn(on);
    body->SetGravityScale(gravityScale);
    body->SetLinearVelocity(velocity);
    body->SetAngularVelocity(spin);
}

// --- Each frame

void PhysicsBody::updateBehavior(float dt) {
    if (!body) return;
    // Only dynamic bodies can get stuck. The others, such as shelves, do not move by themselves.
    const bool hangs = body->GetType() == b2_dynamicBody && collidedRecently &&
                       body->GetAngularVelocity() < minAngularVelocity &&
                       body->GetLinearVelocity().Length() == 0;
    if (record->getAvoidLockInOtherShape() && hangs) setAngularVelocity(minAngularVelocity);
    collisionTimer -= dt;
    if (collisionTimer > 0) return;
    collisionTimer = recentCollisionTime;
    // End the slow rotation that was started above to free a stuck body. On a page without gravity, the body
    // would otherwise rotate forever.
    if (std::exchange(collidedRecently, false) && std::abs(body->GetAngularVelocity()) <= minAngularVelocity)
        setAngularVelocity(0);
}

void PhysicsBody::updateBeforePhysicsStep(float dt) {
    hiddenByContainer = isHiddenByContainer();
    if (body) setIsPhysicsOn(on);
    ignoreOldMoveBy();
    if (isInWorld()) updatePositionFromGraphics(dt);
}

/// Ignores a "Move By" that already moved the item while its body was switched off. For example, an apple
/// that has bobbed on a tree must not rise from the ground with each bob. A newer "Move By" still moves the
/// item.
void PhysicsBody::ignoreOldMoveBy() {
    const auto total = item.accumulatedChangeOf(engine::NodeProperty::Position),
               distance = total - std::exchange(totalMoveByDistance, total);
    const unsigned start = item.takeNewestMovementStart(),
                   now = engine::Scheduler::shared().getNewTaskStartFrame();
    if (on) {
        lastFrameOn = now;
    } else if (start) {
        ++stepsMovedWhileOff;
        if (start > lastFrameOn && start + maxSwitchDelay < now)
            ignoredMovementStart = std::max(ignoredMovementStart, start);
    }
    if (!ignoredMovementStart) return;

    // While the item falls, `updatePositionFromGraphics` ignores all movements.
    const bool hasLanded = isInWorld() && stepsMovedWhileOff <= maxSwitchDelay;
    const auto* moveTo = engine::Scheduler::findPropertyController(item, engine::NodeProperty::Position);
    if (hasLanded && moveTo) {
        // A "Move To" sets a new position in each frame, so this function must not change the position.
        ignoredHeight = 0;
        // All actions of a sequence have the start frame of the sequence. If the old "Move By" belongs to the
        // sequence of the "Move To", it is not ignored any more. For example, a rocket can fly, fall, return
        // to its launch pad and fly again.
        if (moveTo->getStartFrame() <= ignoredMovementStart) ignoredMovementStart = 0;
        return;
    }
    if (!start) ignoredHeight = 0;
    const bool hasWeight = body && body->GetType() == b2_dynamicBody &&
                           body->GetGravityScale() * physics->getWorld().GetGravity().y < 0;
    const bool isOld = hasLanded && hasWeight && start && start <= ignoredMovementStart;
    // If the way up of a bob was ignored, the way down after it is ignored too. Otherwise it would press the
    // item through the ground, for example if the way down began after the body was switched on.
    const float ignored = isOld ? distance.b : std::clamp(distance.b, -ignoredHeight, 0.0f);
    if (ignored == 0) return;
    ignoredHeight = std::max(0.0f, ignoredHeight + ignored);
    item.setPosition(item.getPosition() - Point{0, ignored});
}

void PhysicsBody::updateAfterPhysicsStep(float) {
    heldByFinger = false;
    if (body && velocityToRestore) body->SetLinearVelocity(*velocityToRestore);
    velocityToRestore.reset();
    if (isInWorld()) updatePositionFromPhysics();
}

Point PhysicsBody::convertToWorld(Point position) const {
    Point p = item.getParent()->convertToWorldSpace(position);
    auto* space = getBodyLayer(item);
    return space ? space->convertToNodeSpace(p) : p;
}

void PhysicsBody::updatePositionFromGraphics(float dt) {
    const b2Vec2 before = body->GetPosition();
    moveBodyToItem();
    // If a "Move By" already moved the item while its body was switched off, this action must not keep the
    // item in the air until it lands.
    const bool ignoresActions =
        stepsMovedWhileOff > maxSwitchDelay && !heldByFinger && body->GetType() == b2_dynamicBody;
    handleItemMovement(ignoresActions ? b2Vec2(0, 0) : body->GetPosition() - before, dt);
}

/// Moves the body to the displayed position of its item.
void PhysicsBody::moveBodyToItem() {
    if (!body || !item.getParent()) return;
    Point p = getPositionInWorld();
    b2Vec2 metres(p.x / physics->getPointsPerMetre(), p.y / physics->getPointsPerMetre());
    float angle = -kiv::math::degreesToRadians(item.getRotation());
    if (!metres.IsValid() || !b2IsValid(angle)) return;
    // The walls only stop dynamic bodies, because the other bodies cannot fall out of the page.
    if (heldByFinger && body->GetType() == b2_dynamicBody)
        metres = physics->getReachablePosition(*body, metres);
    body->SetTransform(metres, angle);
}

/// Prepares the body for a push. It must start from its displayed position, and the finger must not hold it
/// any more.
void PhysicsBody::prepareForPush() {
    moveBodyToItem();
    heldByFinger = false;
}

/// Returns whether the body has moved down onto a dynamic body. In this case the physics world must not
/// perform the movement, because the upper body would push the lower body through the floor.
/// `verticalMovement` is in metres, and is negative.
bool PhysicsBody::hasMovedOntoBodyBelow(float verticalMovement) const {
    BodyBelowQuery below;
    for (auto* own = body->GetFixtureList(); own && !below.found; own = own->GetNext()) {
        below.own = own;
        below.searchArea = getBoundingBox(*own);
        below.searchArea.upperBound.y = below.searchArea.lowerBound.y - verticalMovement;
        physics->getWorld().QueryAABB(&below, below.searchArea);
    }
    return below.found;
}

/// Handles a movement of the item by a finger or an action since the last physics step.
void PhysicsBody::handleItemMovement(b2Vec2 movement, float dt) {
    const float rounding = minMovement / physics->getPointsPerMetre();
    const bool x = heldByFinger || std::abs(movement.x) > rounding,
               y = heldByFinger || std::abs(movement.y) > rounding;
    const b2Vec2 gravity = physics->getWorld().GetGravity();
    effectiveGravity = {x ? 0 : gravity.x, y ? 0 : gravity.y};
    if (!x && !y) return;
    if (body->GetType() == b2_kinematicBody && std::abs(movement.y) > rounding &&
        std::abs(movement.y) < maxLiftSpeed * dt && (movement.y > 0 || !hasMovedOntoBodyBelow(movement.y))) {
        // Let the physics world move the body up or down during the next step. If the body jumped to its new
        // position, the bodies on it would sink in or bounce. A movement to the side does not carry these
        // bodies along.
        const b2Vec2 rise(0, movement.y);
        velocityToRestore = body->GetLinearVelocity();
        body->SetTransform(body->GetPosition() - rise, body->GetAngle());
        return body->SetLinearVelocity(1 / dt * rise);
    }
    // Cancel the gravity for each direction in which the item was moved. If an action has moved the item, the
    // item also keeps its velocity. For example, an item that is moved to the side continues to fall.
    const b2Vec2 pull = -body->GetMass() * body->GetGravityScale() * gravity;
    body->ApplyForceToCenter({x ? pull.x : 0, y ? pull.y : 0}, true);
    if (!heldByFinger) return;
    body->SetLinearVelocity({0, 0});
    body->SetAngularVelocity(0);
}

void PhysicsBody::updatePositionFromPhysics() {
    if (!item.getParent()) return;
    if (!body->GetPosition().IsValid() || !b2IsValid(body->GetAngle())) {
        // An extreme force has moved the body out of the valid range. The item stays in its position.
        body->SetLinearVelocity({0, 0});
        body->SetAngularVelocity(0);
        return;
    }
    Point p = Point{body->GetPosition().x, body->GetPosition().y} * physics->getPointsPerMetre();
    if (auto* space = getBodyLayer(item)) p = space->convertToWorldSpace(p);
    Point place = item.getParent()->convertToNodeSpace(p);
    if (!place.isFinite()) return; // the parent has the scale 0
    item.setPosition(place);
    item.setRotation(-kiv::math::radiansToDegrees(body->GetAngle()));
}

// --- Collisions

void PhysicsBody::CollidesWithObject(ImmaterialBody* other) {
    collisionTimer = recentCollisionTime;
    collidedRecently = true;
    if (!other || other->getBody()) stepsMovedWhileOff = 0; // the item has landed
    ImmaterialBody::CollidesWithObject(other);
}

void PhysicsBody::checkIfInsiteArea() {
    if (!isInWorld()) return;
    for (auto* area : physics->getImmaterialBodies()) {
        const auto* shape = area->getItem().getShape();
        if (!area->isPhysicsOn() || !shape) continue;
        const Point centre = getCentreInArea(*area) / shape->getAreaScale();
        if (shape->collides(centre.x, centre.y) && !area->isHiddenByContainer())
            return collideWithArea(*area);
    }
}

bool PhysicsBody::CollidedWithCalculatedShape(const std::vector<std::vector<b2Vec2>>& polygons,
                                              ImmaterialBody& area) {
    if (!isInWorld() || !area.isPhysicsOn()) return false;
    Point centre = getCentreInArea(area) / physics->getPointsPerMetre();
    bool inside = std::ranges::any_of(polygons, [&](const auto& polygon) {
        return poligonContainPoint(polygon, {centre.x, centre.y});
    });
    if (inside) collideWithArea(area);
    return inside;
}

void PhysicsBody::collideWithArea(ImmaterialBody& area) {
    Ptr<PageItem> self = &item, other = &area.getItem();
    CollidesWithObject(&area);
    // The actions of the collision may have removed the area.
    if (other->getBehavior() == &area) area.CollidesWithObject(self->getBehavior() == this ? this : nullptr);
}

/// Returns the distance from the anchor point of the area's item to the centre of the body, in points of the
/// page. The rotation and scale of the area's item are ignored.
Point PhysicsBody::getCentreInArea(const ImmaterialBody& area) const {
    Point centre = Point{body->GetPosition().x, body->GetPosition().y} * physics->getPointsPerMetre();
    if (auto* space = getBodyLayer(item)) centre = space->convertToWorldSpace(centre);
    const PageItem& place = area.getItem();
    return place.getPage().getItemContainer(place).convertOffsetToNodeSpace(
        place.convertAnchorOffsetToWorld({}), centre);
}

void PhysicsBody::runRotateAction() {
    const auto& ids = record->getRotateActionIds();
    if (ids.empty() || !item.isVisible()) return;
    std::string id = ids[rotateActionIndex];
    rotateActionIndex = (rotateActionIndex + 1) % ids.size();
    item.runActionById(id);
}

// --- Velocity and forces

void PhysicsBody::setIsPhysicsOn(bool isOn) {
    on = isOn;
    if (!body || body->IsEnabled() == (on && !hiddenByContainer)) return;
    moveBodyToItem();
    body->SetEnabled(on && !hiddenByContainer);
}

void PhysicsBody::applyForce(float x, float y) {
    if (body) body->ApplyForceToCenter({x, y}, true);
}

void PhysicsBody::applyLinearImpulse(b2Vec2 impulse) {
    prepareForPush();
    if (body) body->ApplyLinearImpulseToCenter(impulse, true);
}

void PhysicsBody::applyAngularImpulse(float impulse) {
    if (body) body->ApplyAngularImpulse(impulse, true);
}

void PhysicsBody::setAngularVelocity(float velocity) {
    if (body && !body->IsFixedRotation()) body->SetAngularVelocity(velocity);
}

void PhysicsBody::setLinearVelocity(b2Vec2 velocity) {
    prepareForPush();
    if (body) body->SetLinearVelocity(velocity);
}

void PhysicsBody::SetGravity(float scale) {
    if (body) body->SetGravityScale(scale);
}

// --- Joints

void PhysicsBody::createJointFromPosition(PhysicsBody& other, float length, float frequency,
                                          float dampingRatio) {
    if (!body || !other.body) return;
    b2DistanceJointDef def;
    def.bodyA = other.body;
    def.bodyB = body;
    def.localAnchorA = body->GetPosition() - other.body->GetPosition();
    def.length = length;
    if (frequency > 0)
        b2LinearStiffness(def.stiffness, def.damping, frequency, dampingRatio, def.bodyA, def.bodyB);
    else
        def.minLength = def.maxLength = length;
    physics->getWorld().CreateJoint(&def);
}

void PhysicsBody::createRevoluteJoint(PhysicsBody& other, const Hinge& hinge) {
    if (!body || !other.body) return;
    b2RevoluteJointDef def;
    def.bodyA = other.body;
    def.bodyB = body;
    def.localAnchorA = def.localAnchorB = {1.2f, 0.3f};
    def.enableLimit = hinge.hasLimit;
    def.lowerAngle = kiv::math::degreesToRadians(hinge.lowerAngle);
    def.upperAngle = kiv::math::degreesToRadians(hinge.upperAngle);
    def.enableMotor = hinge.hasMotor;
    def.maxMotorTorque = hinge.maxMotorTorque;
    def.motorSpeed = kiv::math::degreesToRadians(hinge.motorSpeed);
    physics->getWorld().CreateJoint(&def);
}

} // namespace pagemoor
