#pragma once

#include "engine/scene/SpriteFrame.h"

#include <vector>

namespace engine {

/// A series of images. Several sprites can show the same animation at the same time (see `animate`).
class Animation : public kiv::util::IPtr {
public:
    struct Frame {
        Ptr<SpriteFrame> picture;
        /// how long the image is shown, as a multiple of the animation's `delayPerUnit`
        float durationInUnits = 1;
    };

    Animation(std::vector<Frame> frames, float delayPerUnit, unsigned loopCount = 1,
              bool restoreOriginalFrame = false);
    /// Creates an animation in which all images are shown equally long.
    Animation(const std::vector<Ptr<SpriteFrame>>& pictures, float delayPerUnit, unsigned loopCount = 1,
              bool restoreOriginalFrame = false);

    const std::vector<Frame>& getFrames() const { return frames; }
    unsigned getLoopCount() const { return loopCount; }
    /// Returns whether the sprite shows its previous image again after the last loop.
    bool getRestoreOriginalFrame() const { return restoreOriginalFrame; }
    /// Returns the duration of one loop in seconds, or 0 if there are no images.
    float getLoopDuration() const { return frameEndTimes.empty() ? 0 : frameEndTimes.back(); }
    /// Returns the image that is shown `time` seconds after the start of a loop. Returns the last image if
    /// the loop has ended, and null if there are no images.
    const Ptr<SpriteFrame>& getImageAt(float time) const;

private:
    std::vector<Frame> frames;
    std::vector<float> frameEndTimes; ///< the end time of each frame, in seconds after the start of the loop
    unsigned loopCount;
    bool restoreOriginalFrame;
};

} // namespace engine
