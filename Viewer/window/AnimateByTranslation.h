#pragma once

#include "DTO/motion/DTOAnimateByTranslation.h"
#include "Viewer/plain/AnimateByControl.h"
#include "Viewer/plain/PageItemContainer.h"
#include "engine/scene/Glide.h"

namespace pagemoor {

/// A film that a finger winds: along its direction forwards, against it backwards, from its end on to its
/// beginning. Let go, it may run on for a while.
class AnimateByTranslation : public PageItemContainer {
public:
    /// The whole film is as long as `width`, in points of the finger's way.
    AnimateByTranslation(Page& page, Ptr<DTOAnimateByTranslation> dto, float width);

    // --- The finger, as the container around it feels it
    void animateBegan();
    void animateMoved(Point way);
    void animateEnded();
    void update(float dt) override;

private:
    void wind(Point way);
    void executeAction(float dt);

    Ptr<DTOAnimateByTranslation> description;
    float width, value = 0;
    std::unique_ptr<AnimateByControl> control; ///< null without a picture
    engine::Glide<Point> glide{1.02f};
    float countdown; ///< seconds until the next look at how slow it is
    bool fast = false;
};

} // namespace pagemoor
