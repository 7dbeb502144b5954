#include "Viewer/action/ActionJump.h"

#include "utility/Random.h"

#include <numeric>

namespace pagemoor {

namespace {

constexpr float lowestBounce = 20;
constexpr std::size_t mostBounces = 1000;
constexpr float pauseBetweenJumps = 0.2f;
/// How much the shadow of the only bounce shrinks; those of several share it.
constexpr float shadowSquash = 0.6f;

} // namespace

ActionJump::ActionJump(PageItem& owner, const Ptr<DTOActionJump>& dto) : ActionOf(owner, dto) {
    if (!dto->getShadowItem()) return;
    shadow = make<Sprite>(owner.getPage(), dto->getShadowItem());
    getTarget()->addChild(shadow, shadow->getDepth());
}

bool ActionJump::isReady() const {
    return !(announced && announced->isScheduled()) && (parts.empty() || !parts.back()->isScheduled());
}

Ptr<engine::Action> ActionJump::getBaseAction() {
    if (!isReady()) return engine::delay(0);
    return engine::spawn({callBack([this](PageItem& target) { jump(target); }),
                          engine::delay(dto().getDuration() + pauseBetweenJumps)});
}

Ptr<engine::Action> ActionJump::wrap(Ptr<engine::Action> base) {
    if (!isReady()) return base;
    announced = ActionOf::wrap(std::move(base));
    // What goes on while it is held has no end anyway, and a finger must reach its speed.
    if (dto().getDampingFactor() == 0 && !isWhileTouched()) announced = engine::repeatForever(announced);
    return announced;
}

void ActionJump::setSpeed(float speed) {
    ActionOf::setSpeed(speed);
    for (const auto& part : parts) part->setSpeed(speed);
}

void ActionJump::jump(PageItem& target) {
    announced = nullptr;
    if (!isReady()) return;
    Point start = target.getPosition(), end = chooseEndPoint(),
          way = dto().getFunctionBy() ? end : end - start;
    auto heights = applyDamping();
    float sum = std::accumulate(heights.begin(), heights.end(), 0.0f), gone = 0;
    EngineActions bounces, shadows;
    for (float height : heights) {
        // Higher bounces take more of the time and of the way. Flat ones share alike.
        float share = sum != 0 && std::isfinite(sum) ? height / sum : 1 / float(heights.size());
        float time = dto().getDuration() * share;
        gone += share;
        bounces.push_back(dto().getFunctionBy() ? engine::jumpBy(time, way * share, height)
                                                : engine::jumpTo(time, start + way * gone, height));
        float squashed = 1 - shadowSquash * share;
        shadows.push_back(engine::spawn({engine::sequence({engine::scaleTo(time / 2, squashed, squashed),
                                                           engine::scaleTo(time / 2, 1, 1)}),
                                         engine::moveBy(time, {way.x * share, 0})}));
    }

    parts.clear();
    auto run = [this](engine::Node& node, Ptr<engine::Action> action) {
        parts.push_back(make<engine::Speed>(std::move(action), 1.0f));
        node.runAction(parts.back());
    };
    run(target, engine::sequence(bounces));
    if (shadow) run(*shadow, engine::sequence(shadows));
    run(target, engine::delay(dto().getDuration()));
}

Point ActionJump::chooseEndPoint() const {
    const auto& choice = dto().getRandomEndPoints();
    if (dto().getUseRandomEndPoints() && !choice.empty())
        return choice[std::size_t(kiv::util::Random::below(int(choice.size())))];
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
