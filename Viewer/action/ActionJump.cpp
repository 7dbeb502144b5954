#include "Viewer/action/ActionJump.h"

#include "engine/action/TimedAction.h"
#include "utility/Random.h"

#include <numeric>

namespace pagemoor {

namespace {

constexpr float minBounceHeight = 20;
constexpr std::size_t maxBounces = 1000;
constexpr float pauseBetweenJumps = 0.2f;
/// The fraction by which the shadow becomes smaller during a bounce. If there are several bounces, the shadow
/// changes less during lower bounces.
constexpr float shadowShrinkage = 0.6f;

/// Keeps the shadow on the ground. The shadow is a child of the jumping item, so it must be moved down while
/// the item is in the air.
struct KeepShadowOnGround {
    WeakPtr<PageItem> item;
    Point positionOnGround;
    float height;

    void begin(engine::Node&) {}
    void applyProgress(engine::Node& shadow, float progress) {
        if (!item) return;
        const Affine toItem = item.get()->getTransformToParent().inverse();
        const Point up = toItem({0, height * 4 * progress * (1 - progress)}) - toItem({0, 0});
        if (up.isFinite()) shadow.setPosition(positionOnGround - up);
    }
};

} // namespace

ActionJump::ActionJump(PageItem& owner, const Ptr<DTOActionJump>& record) : ActionOf(owner, record) {
    if (!record->getShadowItem()) return;
    shadow = make<Sprite>(owner.getPage(), record->getShadowItem());
    getTarget()->addChild(shadow, shadow->getDepth());
}

bool ActionJump::canStartJump() const {
    return !isJumping() && !(remainingJumps > 0 && jumpSequence->isScheduled());
}

Ptr<engine::Action> ActionJump::getBaseAction() {
    if (!canStartJump()) return engine::delay(0);
    return engine::runTogether({createCallWithTarget([this](PageItem& target) { startJump(target); }),
                                engine::delay(getRecord().getDuration() + pauseBetweenJumps)});
}

Ptr<engine::Action> ActionJump::combineWithSoundAndTiming(Ptr<engine::Action> baseAction) {
    if (!canStartJump()) return baseAction;
    unscrolledEnd.reset();
    jumpSequence = ActionOf::combineWithSoundAndTiming(std::move(baseAction));
    // Without damping, the item jumps forever. An action with "While Touched" already repeats itself. It must
    // stay an `engine::SpeedAction`, because `setSpeed` could otherwise not start it when a finger touches
    // the item.
    if (getRecord().getDampingFactor() == 0 && !isWhileTouched())
        jumpSequence = engine::repeatForever(jumpSequence);
    remainingJumps = std::isinf(jumpSequence->getDuration()) ? std::numeric_limits<int>::max()
                                                             : std::max(1, getRecord().getPlayCount());
    return jumpSequence;
}

void ActionJump::setSpeed(float speed) {
    ActionOf::setSpeed(speed);
    for (const auto& part : jumpActions) part->setSpeed(speed);
}

void ActionJump::startJump(PageItem& target) {
    --remainingJumps;
    if (isJumping()) return;
    const Point chosenPoint = chooseEndPoint(), way = getRecord().getFunctionBy() ? chosenPoint : Point(),
                scrolledOffset = target.convertToCurrentPosition({});
    const bool isRepeated = unscrolledEnd && !hasRandomEndPoints();
    if (!isRepeated) unscrolledEnd = convertActionPosition(chosenPoint) - scrolledOffset;
    const Point end = *unscrolledEnd + scrolledOffset;
    // If the item is already at the end point, a repeated jump moves it up and down, but not to the side. The
    // same applies while a finger or a newer action moves the item. Otherwise the jump would stop this
    // movement.
    const auto moveByDistance = target.accumulatedChangeOf(engine::NodeProperty::Position);
    const bool isMoved = std::exchange(totalMoveByDistance, moveByDistance) != moveByDistance ||
                         target.isDragged() ||
                         engine::Scheduler::findPropertyController(target, engine::NodeProperty::Position);
    const bool isBy =
        getRecord().getFunctionBy() || (isRepeated && (isMoved || target.getPosition().distance(end) < 1));
    const float duration = getRecord().getDuration();
    auto heights = applyDamping();
    const float sum = std::accumulate(heights.begin(), heights.end(), 0.0f);
    EngineActions bounces, shadows;
    if (shadow && !shadowPositionAndScale)
        shadowPositionAndScale = {shadow->getPosition(), {shadow->getScaleX(), shadow->getScaleY()}};
    for (float height : heights) {
        // A higher bounce takes more time, and covers more of the distance.
        float share = sum != 0 && std::isfinite(sum) ? height / sum : 1 / float(heights.size());
        float time = duration * share;
        bounces.push_back(engine::jumpBy(time, way * share, height));
        if (!shadow) continue;
        auto [place, size] = *shadowPositionAndScale;
        Point squashed = size * (1 - shadowShrinkage * share);
        shadows.push_back(engine::runTogether(
            {engine::sequence({engine::scaleTo(time / 2, squashed.x, squashed.y),
                               engine::scaleTo(time / 2, size.x, size.y)}),
             engine::createTimedAction(time, KeepShadowOnGround{&target, place, height})}));
    }

    jumpActions.clear();
    auto run = [this](engine::Node& node, Ptr<engine::Action> action) {
        jumpActions.push_back(make<engine::SpeedAction>(std::move(action), 1.0f));
        node.runAction(jumpActions.back());
    };
    run(target,
        engine::runTogether({engine::sequence(bounces), isBy ? nullptr : engine::moveTo(duration, end)}));
    if (shadow) run(*shadow, engine::sequence(shadows));
    run(target, engine::delay(duration));
}

Point ActionJump::chooseEndPoint() const {
    const auto& choice = getRecord().getRandomEndPoints();
    if (hasRandomEndPoints())
        return choice[std::size_t(kiv::util::Random::nextIntegerBelow(int(choice.size())))];
    return {getRecord().getEndPointX(), getRecord().getEndPointY()};
}

std::vector<float> ActionJump::applyDamping() const {
    std::vector<float> heights{getRecord().getHeight()};
    if (float damping = getRecord().getDampingFactor(); damping > 0)
        for (float next;
             (next = heights.back() * (1 - damping)) > minBounceHeight && heights.size() < maxBounces;)
            heights.push_back(next);
    return heights;
}

} // namespace pagemoor
