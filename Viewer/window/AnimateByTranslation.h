#pragma once

#include "DTO/motion/DTOAnimateByTranslation.h"
#include "Viewer/plain/AnimateByControl.h"
#include "Viewer/plain/PageItemContainer.h"
#include "engine/scene/InertialMotion.h"

namespace pagemoor {

/// An animation that runs while the reader moves a finger in a certain direction ("Direction Vector"). If the
/// finger moves in the opposite direction, the animation runs backwards. After the last frame, it continues
/// with the first frame. If "Enable Inertia" is set, the animation continues for a moment after the finger is
/// lifted.
class AnimateByTranslation : public PageItemContainer {
public:
    /// `width` is the distance in points that the finger must move to show the whole animation.
    AnimateByTranslation(Page& page, Ptr<DTOAnimateByTranslation> record, float width);

    // --- Touches, passed on by the `AnimateByTranslationContainer`
    void animateBegan();
    void animateMoved(Point offset);
    void animateEnded(bool wasDragged);
    void update(float dt) override;
    DrawnNodes getDrawnNodes() override { return PageItemContainer::getDrawnNodes().add(sprite.get()); }
    bool onlyFadesAffect(const engine::Node& child) const override { return &child == sprite.get(); }

private:
    void moveAnimation(Point offset);
    /// Runs "Action When Low Speed" while the animation is slow, but at most once per "Delta Time To Execute
    /// Action".
    void executeAction(float dt);

    float width, animationProgress = 0;
    Ptr<SpriteSquares> sprite;                       ///< null if the book defines no "Animate Sprite"
    std::unique_ptr<AnimateByControl> frameSelector; ///< null if the book defines no "Animate Sprite"
    engine::InertialMotion<Point> inertialMotion{1.02f};
    float timeUntilSpeedCheck; ///< the time in seconds until the speed is checked again
    bool isAboveSpeedThreshold = false;
};

} // namespace pagemoor
