#include "Viewer/touch/AnimateWhileTouched.h"

#include "Viewer/assets/AnimationHelper.h"

namespace pagemoor {

AnimateWhileTouched::AnimateWhileTouched(PageItem& owner, const Ptr<DTOAnimateWhileTouched>& record)
    : OnTouchMove(owner, record), touchEndAnimationDelay(record->getAnimationDelay()) {
    auto load = [&](const std::string& format) {
        return make<engine::Animation>(AnimationHelper::arrayOfFramesWithNameFormat(format),
                                       record->getFrameDelay());
    };
    touchStartAnimation = load(record->getFramesStart());
    touchedAnimation = load(record->getFramesTouched());
    touchEndAnimation = load(record->getFramesFinish());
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
