#include "engine/action/Actions.h"
#include "engine/action/Animation.h"
#include "engine/action/TimedAction.h"
#include "engine/scene/Sprite.h"

#include <cmath>

namespace engine {

namespace {

struct PlayAnimation {
    Ptr<Animation> animation;

    float getDuration() const { return animation->getLoopDuration() * float(animation->getLoopCount()); }

    void begin(Node&) {}
    void applyProgress(Node& node, float progress) {
        auto* sprite = dynamic_cast<Sprite*>(&node);
        if (!sprite || animation->getFrames().empty() || animation->getLoopCount() == 0) return;
        if (!Scheduler::shared().claimProperty(node, NodeProperty::Picture)) return;
        const auto& picture =
            progress < 1 ? getImageAt(progress) : animation->getImageAt(animation->getLoopDuration());
        // `getStillFrame` returns the original image. The image that the sprite shows now may belong to
        // another animation.
        const auto afterwards = animation->getRestoreOriginalFrame() ? sprite->getStillFrame() : picture;
        const auto& shown = progress == 1 ? afterwards : picture;
        if (sprite->getDisplayFrame() != shown || sprite->getStillFrame() != afterwards)
            sprite->setDisplayFrame(shown, afterwards);
    }
    const Ptr<SpriteFrame>& getImageAt(float progress) const {
        // The tolerance compensates rounding errors. Otherwise an image might appear one frame too late.
        float time = std::max(0.0f, progress) * getDuration() + Task::timeTolerance;
        return animation->getImageAt(std::fmod(time, animation->getLoopDuration()));
    }
};

} // namespace

Ptr<Action> animate(Ptr<Animation> animation) {
    if (!animation) return delay(0);
    PlayAnimation play{std::move(animation)};
    float duration = play.getDuration();
    return createTimedAction(duration, std::move(play));
}

Ptr<Action> flipX(bool flipped) {
    return createInstantAction([flipped](Node& node) {
        if (auto* sprite = dynamic_cast<Sprite*>(&node)) sprite->setFlipX(flipped);
    });
}

} // namespace engine
