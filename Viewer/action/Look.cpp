#include "Viewer/action/Look.h"

#include "Viewer/body/PhysicsBody.h"
#include "Viewer/item/AnimationHelper.h"
#include "Viewer/item/SpriteSquares.h"
#include "Viewer/page/BasePage.h"

namespace pagemoor {

namespace {

/// Squares have no picture of their own that could fade: each of theirs does.
void fadeEachSquare(PageItem* target) {
    if (auto* squares = dynamic_cast<SpriteSquares*>(target)) squares->setRunActionOnChildren(true);
}

} // namespace

Ptr<engine::Action> ActionFadeIn::getBaseAction() {
    fadeEachSquare(getTarget());
    float time = dto().getDuration();
    return engine::sequence(
        {callBack([](PageItem& target) { target.setVisible(true); }),
         dto().getIgnoreTheCurrentOpacity() ? engine::fadeIn(time) : engine::fadeTo(time, 255)});
}

Ptr<engine::Action> ActionFadeOut::getBaseAction() {
    fadeEachSquare(getTarget());
    return engine::sequence(
        {engine::fadeOut(dto().getDuration()), callBack([](PageItem& target) { target.setVisible(false); })});
}

Ptr<engine::Action> ActionFadeTo::getBaseAction() {
    int opacity = int(std::clamp(dto().getOpacity(), -1e6f, 1e6f));
    if (opacity >= 1 && getTarget()) getTarget()->setVisible(true);
    return engine::fadeTo(dto().getDuration(), std::uint8_t(opacity));
}

Ptr<engine::Action> ActionToggleFadeInFadeOut::getBaseAction() {
    auto* target = getTarget();
    if (!target) return nullptr;
    bool fadesIn = fadesInNext.value_or(!target->isVisible());
    fadesInNext = !fadesIn;
    if (!fadesIn) return engine::fadeOut(dto().getFadeOutDuration());
    target->setVisible(true);
    return engine::fadeIn(dto().getFadeInDuration());
}

ActionAnimation::ActionAnimation(PageItem& owner, const Ptr<DTOActionAnimation>& dto)
    : ActionOnLook(owner, dto) {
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
    if (auto* body = target.getPhysicsBody()) body->renewShape();
}

} // namespace pagemoor
