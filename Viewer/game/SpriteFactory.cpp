#include "Viewer/game/SpriteFactory.h"

#include "DTO/book/DTOPageAttributes.h"
#include "DTO/item/DTOSpriteBubble.h"
#include "DTO/item/DTOSpriteFadeOut.h"
#include "DTO/physics/DTOWorldForPhysics.h"
#include "Viewer/book/Page.h"
#include "Viewer/game/Bug.h"
#include "Viewer/item/Behavior.h"
#include "Viewer/screen/PMWindowHelper.h"
#include "services/shared/PMResourceManager.h"
#include "utility/Random.h"

#include <ranges>

namespace pagemoor {

namespace {

class SpriteFromFactory : public Sprite, public FactoryItem {
public:
    SpriteFromFactory(Page& page, SpriteFactory& factory, const Ptr<DTOSprite>& record)
        : Sprite(page, record), FactoryItem(factory) {}
    void removeSprite() override {
        if (getFactory()) getFactory()->removeSprite(*this);
    }
    void showDestroySprite(const Ptr<engine::Action>&) override {}
};

/// A soap bubble. It first grows, and then floats away.
class SpriteBubble : public SpriteFromFactory {
public:
    SpriteBubble(Page& page, SpriteFactory& factory, const Ptr<DTOSpriteBubble>& record)
        : SpriteFromFactory(page, factory, record), record(record),
          imageWhenDestroyed(PMResourceManager::spriteFromFileOrSpriteSheet(record->getDestroyImage())) {
        if (auto* reference = page.findItem(record->getReferenceItemId())) {
            // Compatibility: existing books compensate for the distance between the page and the left edge of
            // the widest screen, which is added here by mistake.
            const Point inWorld = reference->convertAnchorOffsetToWorld(getPosition());
            setPosition(page.getItemContainer(*reference).convertToNodeSpace(inWorld) +
                        PMWindowHelper::sharedInstance().getDifferenceBetweenPMAndGLDesignSizes());
        }
        if (!imageWhenDestroyed) return;
        imageWhenDestroyed->setAnchorPoint({0, 0});
        imageWhenDestroyed->setScale(record->getScale());
        imageWhenDestroyed->setVisible(false);
        addChild(imageWhenDestroyed);
    }

    void onEnter() override {
        Sprite::onEnter();
        if (!getBehavior()) return;
        constexpr float growing = 0.8f;
        float size = getScale();
        getBehavior()->setIsPhysicsOn(false);
        setSpriteScale(size / 3);
        runUnstoppableAction(engine::sequence(
            {engine::scaleTo(growing, size, size), engine::createCallAction([this] { startPhysics(); })}));
        runAction(engine::moveBy(growing,
                                 {float(record->getGrowingMoveByX()), float(record->getGrowingMoveByY())}));
    }

    /// Reduces the effect of gravity, so that the bubble floats instead of falling. The amount varies
    /// slightly at random.
    void update(float dt) override {
        SpriteFromFactory::update(dt);
        constexpr float unsteady = 0.01f;
        if (!floating || !getBehavior()->isPhysicsOn()) return;
        const float breath = unsteady * kiv::util::Random::nextSignedFraction();
        // Do not reduce the effect of gravity if the bubble rises by itself. This is the case if its gravity
        // scale is not positive, or if both the current gravity and the "Gravity Y" of the book point up. The
        // current gravity alone is not sufficient, because it depends on the tilt of the device. If the
        // device lies almost flat, gravity can point up in any book.
        const auto world = getPage().getDTO()->getPageAttributes()->getWorldForPhysics();
        const b2Vec2 pull = getBehavior()->getBody()->GetWorld()->GetGravity();
        const bool rises =
            gravityScale <= 0 || (world && world->getGravityY() > 0 && pull.y > std::abs(pull.x));
        getBehavior()->SetGravity(rises ? gravityScale : gravityScale - 1 - breath);
    }

    void showDestroySprite(const Ptr<engine::Action>&) override {
        if (getImageNode()) getImageNode()->setVisible(false);
        if (imageWhenDestroyed) imageWhenDestroyed->setVisible(true);
    }

private:
    void startPhysics() {
        adjustEdges(); // the reader can pop the whole bubble from now on
        getBehavior()->setIsPhysicsOn(true);
        getBehavior()->applyForce(record->getInitialForceX(), record->getInitialForceY());
        floating = getBehavior()->getBody();
        if (floating) gravityScale = getBehavior()->getBody()->GetGravityScale();
    }

    Ptr<DTOSpriteBubble> record;
    Ptr<engine::Sprite> imageWhenDestroyed;
    bool floating = false;
    float gravityScale = 0; ///< the gravity scale of the body: 1 for normal gravity
};

/// A sprite that appears where the reader touched the factory, with a random size and rotation. It fades out
/// after its "Life Time".
class SpriteFadeOut : public SpriteFromFactory {
public:
    SpriteFadeOut(Page& page, SpriteFactory& factory, const Ptr<DTOSpriteFadeOut>& record)
        : SpriteFromFactory(page, factory, record) {
        setPosition(factory.getLastTouchLocation());
        setSpriteScale(record->getScale() +
                       record->getDeltaScale() * kiv::util::Random::nextSignedFraction());
        setRotation(180 * kiv::util::Random::nextSignedFraction());
        scheduleOnce("removeSprite", record->getLifeTime(), [this](float) { removeSprite(); });
    }

    void removeSprite() override {
        if (!getImageNode()) return SpriteFromFactory::removeSprite();
        getImageNode()->runUnstoppableAction(
            engine::sequence({engine::fadeOut(0.5f),
                              engine::createCallAction([this] { SpriteFromFactory::removeSprite(); })}));
    }
};

} // namespace

SpriteFactory::SpriteFactory(Page& page, Ptr<DTOSpriteFactory> record) : PageItem(page, record) {
    constexpr int seed = 222;
    kiv::util::Random::seed(seed);
    setContentSize({float(record->getWidth()), float(record->getHeigth())});
}

Ptr<Sprite> SpriteFactory::createSprite(const Ptr<DTOSprite>& record) {
    if (auto bubble = cast<DTOSpriteBubble>(record)) return make<SpriteBubble>(getPage(), *this, bubble);
    if (auto bug = cast<DTOBug>(record)) return Bug::createFromRecord(getPage(), *this, bug);
    if (auto fading = cast<DTOSpriteFadeOut>(record)) return make<SpriteFadeOut>(getPage(), *this, fading);
    return make<SpriteFromFactory>(getPage(), *this, record);
}

Ptr<Sprite> SpriteFactory::addSprite(const Ptr<DTOSprite>& record) {
    if (!record) return nullptr;
    sprites.push_back(createSprite(record));
    auto sprite = sprites.back();
    addChild(sprite);
    return sprite;
}

void SpriteFactory::removeSprite(Sprite& sprite) {
    Ptr<Sprite> held = &sprite;
    std::erase(sprites, held);
    removeChild(&sprite);
    // Sprites that were created from the same record have actions with the same ids. After the removal of the
    // oldest sprite, these ids refer to no action, so the other sprites register their actions again. The
    // oldest sprite is the last, because an id refers to the action that was registered last.
    for (const auto& other : sprites | std::views::reverse) other->registerActions();
}

void SpriteFactory::runActionOnOldestChild(const std::string& actionId) {
    if (!sprites.empty()) sprites.front()->runActionById(actionId);
}

std::vector<PageItem*> SpriteFactory::getOrderedItems() { return getPointers(sprites); }

} // namespace pagemoor
