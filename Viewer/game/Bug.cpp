#include "Viewer/game/Bug.h"

#include "DTO/game.h"
#include "Viewer/game/BugKillingGame.h"
#include "Viewer/item/ActionDelegate.h"
#include "Viewer/item/Behavior.h"
#include "Viewer/screen/PMWindowHelper.h"
#include "services/shared/PMResourceManager.h"
#include "utility/Random.h"

namespace pagemoor {

using kiv::util::Random;

namespace {

constexpr float fullTurn = 6.283f, halfTurn = 3.1415f;

Size getPageSize() { return PMWindowHelper::sharedInstance().getPMDesignSize(); }

} // namespace

Ptr<Bug> Bug::createFromRecord(Page& page, SpriteFactory& factory, const Ptr<DTOBug>& record) {
    if (record->isInstanceOf<DTOBadBug>()) return make<BadBug>(page, factory, record);
    if (record->isInstanceOf<DTOGoodBug>()) return make<GoodBug>(page, factory, record);
    if (record->isInstanceOf<DTOBigBadBug>()) return make<BigBadBug>(page, factory, record);
    if (record->isInstanceOf<DTOBigGoodBug>()) return make<BigGoodBug>(page, factory, record);
    return make<Bug>(page, factory, record);
}

Bug::Bug(Page& page, SpriteFactory& factory, const Ptr<DTOBug>& record)
    : Sprite(page, record), FactoryItem(factory),
      imageWhenDestroyed(PMResourceManager::spriteFromFileOrSpriteSheet(record->getDestroyImage())) {
    if (imageWhenDestroyed) {
        imageWhenDestroyed->setAnchorPoint({0, 0});
        imageWhenDestroyed->setVisible(false);
        addChild(imageWhenDestroyed, -1);
    }
    float x = float(Random::nextIntegerBelow(int(getPageSize().width)));
    setPosition({x, float(Random::nextIntegerBelow(int(getPageSize().height)))});
    speed = Random::nextIntegerBelow(5) + 5;
}

void Bug::onEnter() {
    Sprite::onEnter();
    if (getBehavior()) getBehavior()->setIsPhysicsOn(false);
}

// --- Movement

void Bug::update(float dt) {
    if (destroyed) return;
    for (unprocessedTimeSteps += 60 * dt; unprocessedTimeSteps >= 0.5f; --unprocessedTimeSteps) {
        Point next = getNewPosition(Random::nextSignedFraction() / 3);
        setPosition(mustTurnBackAt(next) ? getNewPosition(halfTurn) : next);
    }
}

Point Bug::getNewPosition(float angleChange) {
    angle += angleChange;
    if (angle >= fullTurn) angle -= fullTurn;
    setRotation(-kiv::math::radiansToDegrees(angle));
    return getPosition() + Point{-std::sin(angle), std::cos(angle)} * float(speed);
}

/// Returns whether the bug must turn back at this point.
///
/// Compatibility: in existing books, bugs can disappear behind the upper edge of the page for a moment. At
/// the other edges they turn back while they are still visible.
bool Bug::mustTurnBackAt(Point p) const {
    constexpr float margin = 100;
    float right = -std::sin(angle), up = std::cos(angle);
    return (up > 0 && p.y >= getPageSize().height + margin) || (up < 0 && p.y <= margin) ||
           (right < 0 && p.x <= margin) || (right > 0 && p.x >= getPageSize().width - margin);
}

// --- Destruction

bool Bug::pageitemOnTouchBegan(Point) {
    if (destroyed) return false;
    getActionDelegate().forceRunAction();
    return true;
}

void Bug::setDestroyed() {
    destroyed = true;
    stopAllBaseActions();
}

void Bug::showDestroySprite(const Ptr<engine::Action>& animation) {
    if (destroyed) return;
    setDestroyed();
    if (getBehavior()) getBehavior()->setIsPhysicsOn(false);
    stopAllActions();
    if (imageWhenDestroyed) {
        imageWhenDestroyed->setVisible(true);
        if (animation) imageWhenDestroyed->runAction(animation);
    }
    if (auto* game = dynamic_cast<BugKillingGame*>(getFactory())) onDestroyed(*game);
}

void Bug::removeSprite() {
    if (getFactory()) getFactory()->removeSprite(*this);
}

void BadBug::onDestroyed(BugKillingGame& game) { game.updateScore(); }
void GoodBug::onDestroyed(BugKillingGame& game) { game.endGame(); }
void BigBadBug::onDestroyed(BugKillingGame& game) { game.showManyBadBugs(getPosition()); }
void BigGoodBug::onDestroyed(BugKillingGame& game) { game.showManyGoodBugs(getPosition()); }

} // namespace pagemoor
