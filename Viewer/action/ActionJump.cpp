#include "Viewer/action/ActionJump.h"

#include "engine/action/Over.h"
#include "utility/Random.h"

#include <numeric>

namespace pagemoor {

namespace {

constexpr float lowestBounce = 20;
constexpr std::size_t mostBounces = 1000;
constexpr float pauseBetweenJumps = 0.2f;
/// How much the shadow of the only bounce shrinks; those of several share it.
constexpr float shadowSquash = 0.6f;

/// What lies in an item rises with it, and so has to be taken down as far as it hops.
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
    // What goes on while it is held has no end anyway, and a finger must reach its speed.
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
    // What jumps on and on to one place goes there once, and then hops wherever others take it.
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
        // Higher bounces take more of the time, and so of the way. Flat ones share alike.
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
