#include "Viewer/action/Appearance.h"

#include "Viewer/assets/AnimationHelper.h"
#include "Viewer/body/PhysicsBody.h"

namespace pagemoor {

static void show(PageItem& item) { item.setVisible(true); }

Ptr<engine::Action> ActionFadeIn::getBaseAction() {
    float time = dto().getDuration();
    return engine::sequence({createCallWithTarget(show), dto().getIgnoreTheCurrentOpacity()
                                                             ? engine::fadeIn(time)
                                                             : engine::fadeTo(time, 255)});
}

Ptr<engine::Action> ActionFadeOut::getBaseAction() {
    auto hide = [](PageItem& target) { target.setVisible(false); };
    return engine::sequence(
        {engine::fadeOut(dto().getDuration()), createCallWithTarget(hide, engine::NodeProperty::Opacity)});
}

Ptr<engine::Action> ActionFadeTo::getBaseAction() {
    int opacity = int(std::clamp(dto().getOpacity(), -1e6f, 1e6f));
    auto fade = engine::fadeTo(dto().getDuration(), std::uint8_t(opacity));
    if (opacity < 1 || !getTarget()) return fade;
    show(*getTarget());
    // Show the item again after the delay of this action, because an older fade may have hidden it meanwhile.
    return engine::sequence({createCallWithTarget(show), fade});
}

Ptr<engine::Action> ActionToggleFadeInFadeOut::getBaseAction() {
    auto* target = getTarget();
    if (!target) return nullptr;
    bool fadesIn = nextIsFadeIn.value_or(!target->isVisible());
    nextIsFadeIn = !fadesIn;
    if (fadesIn) show(*target);
    auto in = engine::sequence({createCallWithTarget(show), engine::fadeIn(dto().getFadeInDuration())});
    auto out = engine::fadeOut(dto().getFadeOutDuration());
    if (!dto().getRepeatForever()) return fadesIn ? in : out;
    // Each repetition runs the same engine action again, so this action must contain both fades.
    auto pause = engine::delay(dto().getDelayToRun());
    return fadesIn ? engine::sequence({in, pause, out}) : engine::sequence({out, pause, in});
}

ActionAnimation::ActionAnimation(PageItem& owner, const Ptr<DTOActionAnimation>& dto)
    : ActionOnDrawnNodes(owner, dto) {
    auto frames = AnimationHelper::arrayOfFramesWithNameFormat(dto->getImagesNameFormat());
    if (dto->getInverseAnimation()) std::ranges::reverse(frames);
    animation = make<engine::Animation>(frames, dto->getFrameDelay(), 1, dto->getRestoreOriginalFrame());
}

void ActionActivate::setActive(PageItem& target, bool active) {
    target.setActive(active);
    setActiveItems(target.getChildren(), active);
}

void ActionChangeShape::callback(PageItem& target) {
    target.setShape(dto().getDtoNewShape());
    if (auto* body = PhysicsBody::findFor(target)) body->renewShape();
}

} // namespace pagemoor
