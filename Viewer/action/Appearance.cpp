#include "Viewer/action/Appearance.h"

#include "Viewer/assets/AnimationHelper.h"
#include "Viewer/body/PhysicsBody.h"

namespace pagemoor {

static void show(PageItem& item) { item.setVisible(true); }

/// Shows an item that is about to fade. If `fadesInNow` is true, the fade begins in the next frame. Until
/// then, a hidden item stays transparent, because it would otherwise be fully visible for one frame.
static void showBeforeFade(PageItem& item, bool fadesInNow) {
    const bool staysTransparent = fadesInNow && !item.isVisible();
    show(item);
    for (auto* node : item.getDrawnNodes()) {
        node->runAction(engine::callWithNode([staysTransparent, opacity = node->getOpacity(),
                                              item = WeakPtr<PageItem>(&item)](engine::Node& node) {
            // An older "Fade Out" may have ended in this frame and hidden the item again.
            if (item && (staysTransparent || item.get()->isFullyTransparent())) show(*item.get());
            if (staysTransparent) node.setOpacity(opacity);
        }));
        if (staysTransparent) node->setOpacity(0);
    }
}

Ptr<engine::Action> ActionFadeIn::getBaseAction() {
    float time = getRecord().getDuration();
    return engine::sequence({createCallWithTarget(show), getRecord().getIgnoreTheCurrentOpacity()
                                                             ? engine::fadeIn(time)
                                                             : engine::fadeTo(time, 255)});
}

Ptr<engine::Action> ActionFadeOut::getBaseAction() {
    auto hide = [](PageItem& target) { target.setVisible(false); };
    return engine::sequence({engine::fadeOut(getRecord().getDuration()),
                             createCallWithTarget(hide, engine::NodeProperty::Opacity)});
}

Ptr<engine::Action> ActionFadeTo::getBaseAction() {
    const int opacity = getFinalOpacity();
    if (opacity >= 1 && getTarget()) showBeforeFade(*getTarget(), false);
    return engine::fadeTo(getRecord().getDuration(), std::uint8_t(opacity));
}

Ptr<engine::Action> ActionToggleFadeInFadeOut::getBaseAction() {
    auto* target = getTarget();
    if (!target) return nullptr;
    const bool isHidden = !target->isVisible(), repeats = getRecord().getRepeatForever() || isWhileTouched();
    const bool fadesIn = (repeats && isHidden) || nextIsFadeIn.value_or(isHidden);
    nextIsFadeIn = !fadesIn;
    if (fadesIn) showBeforeFade(*target, getRecord().getDelayToRun() <= 0 && !isWhileTouched());
    auto in = engine::fadeIn(getRecord().getFadeInDuration());
    auto out = engine::fadeOut(getRecord().getFadeOutDuration());
    if (!repeats) return fadesIn ? in : out;
    // Each repetition runs the same engine action again, so this action must contain both fades.
    auto pause = engine::delay(getRecord().getDelayToRun());
    return fadesIn ? engine::sequence({in, pause, out}) : engine::sequence({out, pause, in});
}

ActionAnimation::ActionAnimation(PageItem& owner, const Ptr<DTOActionAnimation>& record)
    : ActionOnDrawnNodes(owner, record) {
    auto frames = AnimationHelper::arrayOfFramesWithNameFormat(record->getImagesNameFormat());
    if (record->getInverseAnimation()) std::ranges::reverse(frames);
    animation =
        make<engine::Animation>(frames, record->getFrameDelay(), 1, record->getRestoreOriginalFrame());
}

void ActionActivate::setActive(PageItem& target, bool active) {
    target.setActive(active);
    setActiveItems(target.getChildren(), active);
}

void ActionChangeShape::callback(PageItem& target) {
    target.setShape(getRecord().getDtoNewShape());
    if (auto* body = PhysicsBody::findFor(target)) body->renewShape();
}

} // namespace pagemoor
