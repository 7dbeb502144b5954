#include "Viewer/touch/AnimateWhileTouched.h"

#include "Viewer/assets/AnimationHelper.h"

namespace pagemoor {

AnimateWhileTouched::AnimateWhileTouched(PageItem& owner, const Ptr<DTOAnimateWhileTouched>& description)
    : OnTouchMove(owner, description), touchEndAnimationDelay(description->getAnimationDelay()) {
    auto load = [&](const std::string& format) {
        return make<engine::Animation>(AnimationHelper::arrayOfFramesWithNameFormat(format),
                                       description->getFrameDelay());
    };
    touchStartAnimation = load(description->getFramesStart());
    touchedAnimation = load(description->getFramesTouched());
    touchEndAnimation = load(description->getFramesFinish());
}

void AnimateWhileTouched::onTouchStarted() {
    playRepeatedSound();
    owner.runBaseAction(engine::sequence(
        {engine::animate(touchStartAnimation), engine::repeatForever(engine::animate(touchedAnimation))}));
}

void AnimateWhileTouched::onTouchStoped() {
    owner.stopAllBaseActions();
    owner.runBaseAction(
        engine::sequence({engine::delay(touchEndAnimationDelay), engine::animate(touchEndAnimation)}));
}

} // namespace pagemoor
