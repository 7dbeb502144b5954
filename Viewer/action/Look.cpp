/*
 * Fades, animates, activates and reshapes items. The fades build an engine action from the record
 * and also take care of visibility, because an invisible item would fade in unseen. Some set it
 * while the action is built, others through a call inside the sequence.
 */
#include "Viewer/action/Look.h"

#include "Viewer/body/PhysicsBody.h"
#include "Viewer/item/AnimationHelper.h"
#include "Viewer/page/BasePage.h"

namespace pagemoor {

Ptr<engine::Action> ActionFadeIn::getBaseAction() {
    float time = dto().getDuration();
    return engine::sequence(
        {callBack([](PageItem& target) { target.setVisible(true); }),
         dto().getIgnoreTheCurrentOpacity() ? engine::fadeIn(time) : engine::fadeTo(time, 255)});
}

Ptr<engine::Action> ActionFadeOut::getBaseAction() {
    // What lies in it may have begun to fade in meanwhile.
    auto hide = [](PageItem& target) {
        if (target.isFaded()) target.setVisible(false);
    };
    return engine::sequence({engine::fadeOut(dto().getDuration()), callBack(hide, engine::Aspect::Opacity)});
}

Ptr<engine::Action> ActionFadeTo::getBaseAction() {
    // The clamp keeps the conversion to int defined. Fractions are cut off, so 0.9 becomes 0 and
    // does not make the item visible.
    int opacity = int(std::clamp(dto().getOpacity(), -1e6f, 1e6f));
    if (opacity >= 1 && getTarget()) getTarget()->setVisible(true);
    return engine::fadeTo(dto().getDuration(), std::uint8_t(opacity));
}

Ptr<engine::Action> ActionToggleFadeInFadeOut::getBaseAction() {
    auto* target = getTarget();
    if (!target) return nullptr;
    // Only the first run looks at the item: a visible one fades out, a hidden one fades in. Later
    // runs alternate by the stored value, because this fade out lowers the opacity but leaves the
    // item visible.
    bool fadesIn = fadesInNext.value_or(!target->isVisible());
    fadesInNext = !fadesIn;
    if (!fadesIn) return engine::fadeOut(dto().getFadeOutDuration());
    target->setVisible(true);
    return engine::fadeIn(dto().getFadeInDuration());
}

ActionAnimation::ActionAnimation(PageItem& owner, const Ptr<DTOActionAnimation>& dto)
    : ActionOnLook(owner, dto) {
    // The frames are collected and put in order once, when the action is created.
    auto frames = AnimationHelper::arrayOfFramesWithNameFormat(dto->getImagesNameFormat());
    if (dto->getInverseAnimation()) std::ranges::reverse(frames);
    animation = make<engine::Animation>(frames, dto->getFrameDelay(), 1, dto->getRestoreOriginalFrame());
}

void ActionActivate::setActive(PageItem& target, bool active) {
    target.setActive(active);
    BasePage::setActiveItems(target.getChildren(), active);
}

void ActionChangeShape::callback(PageItem& target) {
    target.setShape(dto().getDtoNewShape());
    // The body is renewed after the item has its new shape, not before.
    if (auto* body = target.getPhysicsBody()) body->renewShape();
}

} // namespace pagemoor
