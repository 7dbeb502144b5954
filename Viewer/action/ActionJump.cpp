#include "Viewer/action/ActionJump.h"

#include "engine/action/Over.h"
#include "utility/Random.h"

#include <numeric>

namespace pagemoor {

namespace {

constexpr float lowestBounce = 20;
constexpr std::size_t mostBounces = 1000;
constexpr float pauseBetweenJumps = 0.2f;
/// The fraction by which the shadow becomes smaller during a bounce. If there are several bounces, the shadow
/// changes less during lower bounces.
constexpr float shadowSquash = 0.6f;

/// Keeps the shadow on the ground. The shadow is a child of the jumping item, so it must be moved down while
/// the item is in the air.
struct StayOnGround {
    WeakPtr<PageItem> item;
    Point place;
    float height;

    void begin(engine::Node&) {}
    void at(engine::Node& shadow, float part) {
        if (!item) return;
        const Affine toItem = item.get()->nodeToParent().inverse();
        const Point up = toItem({0, height * 4 * part * (1 - part)}) - toItem({0, 0});
        if (up.isFinite()) shadow.setPosition(place - up);
    }
};

} // namespace

ActionJump::ActionJump(PageItem& owner, const Ptr<DTOActionJump>& dto) : ActionOf(owner, dto) {
    if (!dto->getShadowItem()) return;
    shadow = make<Sprite>(owner.getPage(), dto->getShadowItem());
    getTarget()->addChild(shadow, shadow->getDepth());
}

bool ActionJump::isReady() const { return !isInTheAir() && !(jumpsToCome > 0 && lastRun->isScheduled()); }

Ptr<engine::Action> ActionJump::getBaseAction() {
    if (!isReady()) return engine::delay(0);
    return engine::spawn({callBack([this](PageItem& target) { jump(target); }),
                          engine::delay(dto().getDuration() + pauseBetweenJumps)});
}

Ptr<engine::Action> ActionJump::wrap(Ptr<engine::Action> base) {
    if (!isReady()) return base;
    hasArrived = false;
    lastRun = ActionOf::wrap(std::move(base));
    // An action with "While Touched" already repeats forever. Its outermost engine action must be a
    // `SpeedAction`, because a touch changes the speed to pause or continue the action.
    if (dto().getDampingFactor() == 0 && !isWhileTouched()) lastRun = engine::repeatForever(lastRun);
    jumpsToCome = std::isinf(lastRun->getDuration()) ? std::numeric_limits<int>::max()
                                                     : std::max(1, dto().getPlayCount());
    return lastRun;
}

void ActionJump::setSpeed(float speed) {
    ActionOf::setSpeed(speed);
    for (const auto& part : parts) part->setSpeed(speed);
}

void ActionJump::jump(PageItem& target) {
    --jumpsToCome;
    if (isInTheAir()) return;
    // If the jump is repeated, only the first jump moves the item to the end point. After that the item jumps
    // on the spot, so that other actions can move it.
    const bool stays = std::exchange(hasArrived, true) && !dto().getFunctionBy() && !choosesEndPoint();
    const bool isBy = dto().getFunctionBy() || stays;
    const Point end = stays ? Point() : chooseEndPoint(), way = isBy ? end : Point();
    const float duration = dto().getDuration();
    auto heights = applyDamping();
    const float sum = std::accumulate(heights.begin(), heights.end(), 0.0f);
    EngineActions bounces, shadows;
    if (shadow && !shadowAtRest)
        shadowAtRest = {shadow->getPosition(), {shadow->getScaleX(), shadow->getScaleY()}};
    for (float height : heights) {
        // A higher bounce takes more time, and covers more of the distance.
        float share = sum != 0 && std::isfinite(sum) ? height / sum : 1 / float(heights.size());
        float time = duration * share;
        bounces.push_back(engine::jumpBy(time, way * share, height));
        if (!shadow) continue;
        auto [place, size] = *shadowAtRest;
        Point squashed = size * (1 - shadowSquash * share);
        shadows.push_back(engine::spawn({engine::sequence({engine::scaleTo(time / 2, squashed.x, squashed.y),
                                                           engine::scaleTo(time / 2, size.x, size.y)}),
                                         engine::over(time, StayOnGround{&target, place, height})}));
    }

    parts.clear();
    auto run = [this](engine::Node& node, Ptr<engine::Action> action) {
        parts.push_back(make<engine::Speed>(std::move(action), 1.0f));
        node.runAction(parts.back());
    };
    run(target,
        engine::spawn({engine::sequence(bounces), isBy ? nullptr : engine::moveTo(duration, placeFor(end))}));
    if (shadow) run(*shadow, engine::sequence(shadows));
    run(target, engine::delay(duration));
}

Point ActionJump::chooseEndPoint() const {
    const auto& choice = dto().getRandomEndPoints();
    if (choosesEndPoint()) return choice[std::size_t(kiv::util::Random::below(int(choice.size())))];
    return {dto().getEndPointX(), dto().getEndPointY()};
}

std::vector<float> ActionJump::applyDamping() const {
    std::vector<float> heights{dto().getHeight()};
    if (float damping = dto().getDampingFactor(); damping > 0)
        for (float next;
             (next = heights.back() * (1 - damping)) > lowestBounce && heights.size() < mostBounces;)
            heights.push_back(next);
    return heights;
}

} // namespace pagemoor
