#pragma once

#include "DTO/action/DTOActionActivate.h"
#include "DTO/action/DTOActionAnimation.h"
#include "DTO/action/DTOActionBlink.h"
#include "DTO/action/DTOActionChangeBaseSprite.h"
#include "DTO/action/DTOActionChangeShape.h"
#include "DTO/action/DTOActionDeactivate.h"
#include "DTO/action/DTOActionFadeTo.h"
#include "DTO/action/DTOActionGoToKeyFrame.h"
#include "DTO/action/DTOActionSetNotVisible.h"
#include "DTO/action/DTOActionSetTouched.h"
#include "DTO/action/DTOActionTint.h"
#include "DTO/action/DTOActionToggleFadeInFadeOut.h"
#include "DTO/action/DTOActionTriggerCameraFrameTransition.h"
#include "DTO/action/DTOFadeIn.h"
#include "DTO/action/DTOFadeOut.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/plain/Camera.h"
#include "Viewer/plain/Sprite.h"
#include "engine/action/Animation.h"

#include <optional>

/// Actions that change the appearance of items, their reaction to touches, or the camera.
namespace pagemoor {

// --- Fading. A hidden item stays hidden at any opacity, so the actions that fade an item in also make it
// visible.

struct ActionFadeIn : ActionOnDrawnNodes<DTOFadeIn> {
    using ActionOnDrawnNodes::ActionOnDrawnNodes;
    Ptr<engine::Action> getBaseAction() override;
    bool isFade() const override { return true; }
    void applyInitialState() override {
        if (getRecord().getIgnoreTheCurrentOpacity()) getTarget()->setOpacityOfDrawnNodes(0);
    }
};

/// Fades the item out, and then makes it invisible. The items inside the invisible item cannot be touched,
/// but their sounds continue.
struct ActionFadeOut : ActionOnDrawnNodes<DTOFadeOut> {
    using ActionOnDrawnNodes::ActionOnDrawnNodes;
    Ptr<engine::Action> getBaseAction() override;
    bool isFade() const override { return true; }
    void applyInitialState() override {
        if (getRecord().getDuration() <= 0) getTarget()->setVisible(false);
    }
};

struct ActionFadeTo : ActionOnDrawnNodes<DTOActionFadeTo> {
    using ActionOnDrawnNodes::ActionOnDrawnNodes;
    Ptr<engine::Action> getBaseAction() override;
    bool isFade() const override { return true; }
    int getFinalOpacity() const { return int(std::clamp(getRecord().getOpacity(), -1e6f, 1e6f)); }
    void applyInitialState() override {
        if (getRecord().getDuration() <= 0)
            getTarget()->setOpacityOfDrawnNodes(std::uint8_t(getFinalOpacity()));
    }
};

/// Fades the item in if it is invisible, otherwise out. The following runs alternate between the two effects.
class ActionToggleFadeInFadeOut : public ActionOnDrawnNodes<DTOActionToggleFadeInFadeOut> {
public:
    using ActionOnDrawnNodes::ActionOnDrawnNodes;
    Ptr<engine::Action> getBaseAction() override;
    bool isFade() const override { return true; }

private:
    std::optional<bool> nextIsFadeIn;
};

// --- Colours

struct ActionTint : ActionOnDrawnNodes<DTOActionTint> {
    using ActionOnDrawnNodes::ActionOnDrawnNodes;
    Ptr<engine::Action> getBaseAction() override {
        Color4 c = getRecord().getColor();
        return getRecord().getFunctionBy() ? engine::tintBy(getRecord().getDuration(), c.r, c.g, c.b)
                                           : engine::tintTo(getRecord().getDuration(), {c.r, c.g, c.b});
    }
};

/// Tints the item and restores its colour, twice.
struct ActionBlink : ActionOnDrawnNodes<DTOActionBlink> {
    using ActionOnDrawnNodes::ActionOnDrawnNodes;
    Ptr<engine::Action> getBaseAction() override {
        Color4 c = getRecord().getColor();
        auto there = engine::tintTo(getRecord().getDuration() / 2, {c.r, c.g, c.b});
        auto back = engine::tintToOriginalColor(getRecord().getDuration() / 2);
        return engine::sequence({there, back, engine::delay(0.5f), there->copy(), back->copy()});
    }
};

// --- Images

class ActionAnimation : public ActionOnDrawnNodes<DTOActionAnimation> {
public:
    ActionAnimation(PageItem& owner, const Ptr<DTOActionAnimation>& record);
    Ptr<engine::Action> getBaseAction() override { return engine::animate(animation); }

private:
    Ptr<engine::Animation> animation;
};

struct ActionChangeBaseSprite : ActionCall<DTOActionChangeBaseSprite, Sprite> {
    using ActionCall::ActionCall;
    /// If the action is repeated, it runs on the item and not on its image node. Otherwise it would end
    /// itself, because a new image ends all endless actions of the image node.
    bool runsOnDrawnNodes() const override { return !getRecord().getRepeatForever() && !isWhileTouched(); }
    void callback(Sprite& target) override {
        if (!getRecord().getImagePath().empty()) target.changeSprite(getRecord().getImagePath());
    }
};

// --- Visibility, touches and shapes

struct ActionSetNotVisible : ActionCall<DTOActionSetNotVisible> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override { target.setVisible(false); }
    void applyInitialState() override { getTarget()->setVisible(false); }
};

/// Makes the item and all items inside it react to touches.
struct ActionActivate : ActionCall<DTOActionActivate> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override { return createCallWithDuration(0.5f); }
    void callback(PageItem& target) override { setActive(target, true); }
    static void setActive(PageItem& target, bool active);
};

struct ActionDeactivate : ActionCall<DTOActionDeactivate> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override { return createCallWithDuration(0.5f); }
    void callback(PageItem& target) override { ActionActivate::setActive(target, false); }
};

/// Marks the item as touched. Some pages wait until the reader has touched all their items.
struct ActionSetTouched : ActionCall<DTOActionSetTouched> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override { return createCallWithDuration(0.5f); }
    void callback(PageItem& target) override { target.setTouched(true); }
};

/// Replaces the shape that reacts to touches and collisions. The image of the item stays the same.
struct ActionChangeShape : ActionCall<DTOActionChangeShape> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

// --- Cameras

struct ActionGoToKeyFrame : ActionCall<DTOActionGoToKeyFrame, Camera> {
    using ActionCall::ActionCall;
    void callback(Camera& target) override { target.goToKeyFrame(getRecord().getKeyFrameId()); }
};

struct ActionTriggerCameraFrameTransition : ActionCall<DTOActionTriggerCameraFrameTransition, CameraFrame> {
    using ActionCall::ActionCall;
    void callback(CameraFrame& target) override { target.advanceFrame(); }
};

} // namespace pagemoor
