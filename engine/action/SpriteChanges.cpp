#include "engine/action/Actions.h"
#include "engine/action/Animation.h"
#include "engine/action/Over.h"
#include "engine/scene/Sprite.h"

#include <cmath>

namespace engine {

namespace {

struct Play {
    Ptr<Animation> animation;

    float getDuration() const { return animation->getLoopDuration() * float(animation->getLoops()); }

    void begin(Node&) {}
    void at(Node& node, float part) {
        auto* sprite = dynamic_cast<Sprite*>(&node);
        if (!sprite || animation->getFrames().empty() || animation->getLoops() == 0) return;
        if (!Scheduler::shared().counts(node, Aspect::Picture)) return;
        const auto& picture = part < 1 ? frameAt(part) : animation->frameAt(animation->getLoopDuration());
        // The sprite returns to `getStillFrame`, which is its image without animations. Its current image may
        // belong to another animation.
        const auto afterwards = animation->getRestoreOriginalFrame() ? sprite->getStillFrame() : picture;
        const auto& shown = part == 1 ? afterwards : picture;
        if (sprite->getDisplayFrame() != shown || sprite->getStillFrame() != afterwards)
            sprite->setDisplayFrame(shown, afterwards);
    }
    const Ptr<SpriteFrame>& frameAt(float part) const {
        // The tolerance compensates rounding errors. Otherwise an image might appear one frame too late.
        float time = std::max(0.0f, part) * getDuration() + Task::slack;
        return animation->frameAt(std::fmod(time, animation->getLoopDuration()));
    }
};

} // namespace

Ptr<Action> animate(Ptr<Animation> animation) {
    if (!animation) return delay(0);
    Play play{std::move(animation)};
    float duration = play.getDuration();
    return over(duration, std::move(play));
}

Ptr<Action> flipX(bool flipped) {
    return atOnce([flipped](Node& node) {
        if (auto* sprite = dynamic_cast<Sprite*>(&node)) sprite->setFlipX(flipped);
    });
}

} // namespace engine
