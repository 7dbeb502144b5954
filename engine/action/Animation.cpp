#include "engine/action/Animation.h"

#include <algorithm>

namespace engine {

namespace {

std::vector<Animation::Frame> oneUnitEach(const std::vector<Ptr<SpriteFrame>>& pictures) {
    std::vector<Animation::Frame> frames;
    for (auto& picture : pictures) frames.push_back({picture});
    return frames;
}

} // namespace

Animation::Animation(std::vector<Frame> frames, float delayPerUnit, unsigned loopCount,
                     bool restoreOriginalFrame)
    : frames(std::move(frames)), loopCount(loopCount), restoreOriginalFrame(restoreOriginalFrame) {
    float end = 0;
    for (auto& frame : this->frames)
        frameEndTimes.push_back(end += std::max(0.0f, frame.durationInUnits * delayPerUnit));
}

Animation::Animation(const std::vector<Ptr<SpriteFrame>>& pictures, float delayPerUnit, unsigned loopCount,
                     bool restoreOriginalFrame)
    : Animation(oneUnitEach(pictures), delayPerUnit, loopCount, restoreOriginalFrame) {}

const Ptr<SpriteFrame>& Animation::getImageAt(float time) const {
    static const Ptr<SpriteFrame> none;
    if (frames.empty()) return none;
    auto index = std::upper_bound(frameEndTimes.begin(), frameEndTimes.end(), time) - frameEndTimes.begin();
    return frames[std::min(std::size_t(index), frames.size() - 1)].picture;
}

} // namespace engine
