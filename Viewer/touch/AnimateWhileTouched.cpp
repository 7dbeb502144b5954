#include "Viewer/touch/AnimateWhileTouched.h"

#include "Viewer/assets/AnimationHelper.h"

namespace pagemoor {

AnimateWhileTouched::AnimateWhileTouched(PageItem& owner, const Ptr<DTOAnimateWhileTouched>& description)
    : OnTouchMove(owner, description), delay(description->getAnimationDelay()) {
    auto load = [&](const std::string& format) {
        return make<engine::Animation>(AnimationHelper::arrayOfFramesWithNameFormat(format),
                                       description->getFrameDelay());
    };
    started = load(description->getFramesStart());
    held = load(description->getFramesTouched());
    finished = load(description->getFramesFinish());
}

void AnimateWhileTouched::onTouchStarted() {
    playRepeatedSound();
    owner.runBaseAction(
        engine::sequence({engine::animate(started), engine::repeatForever(engine::animate(held))}));
}

void AnimateWhileTouched::onTouchStoped() {
    owner.stopAllBaseActions();
    owner.runBaseAction(engine::sequence({engine::delay(delay), engine::animate(finished)}));
}

} // namespace pagemoor
