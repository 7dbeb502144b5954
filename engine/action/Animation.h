#pragma once

#include "engine/scene/SpriteFrame.h"

#include <vector>

namespace engine {

/// Pictures that follow each other. One animation can serve many actions (`animate`).
class Animation : public kiv::util::IPtr {
public:
    struct Frame {
        Ptr<SpriteFrame> picture;
        float delayUnits = 1; ///< how long it is shown, in units of the animation's delay
    };

    Animation(std::vector<Frame> frames, float delayPerUnit, unsigned loops = 1,
              bool restoreOriginalFrame = false);
    /// Each for one unit.
    Animation(const std::vector<Ptr<SpriteFrame>>& pictures, float delayPerUnit, unsigned loops = 1,
              bool restoreOriginalFrame = false);

    const std::vector<Frame>& getFrames() const { return frames; }
    unsigned getLoops() const { return loops; }
    /// Whether the sprite shows its former picture again after the last loop.
    bool getRestoreOriginalFrame() const { return restoreOriginalFrame; }
    /// Seconds of one loop; 0 without frames.
    float getLoopDuration() const { return ends.empty() ? 0 : ends.back(); }
    /// The picture shown `time` seconds into a loop; the last one from its end on. Null without frames.
    const Ptr<SpriteFrame>& frameAt(float time) const;

private:
    std::vector<Frame> frames;
    std::vector<float> ends; ///< when each frame ends, in seconds
    unsigned loops;
    bool restoreOriginalFrame;
};

} // namespace engine
