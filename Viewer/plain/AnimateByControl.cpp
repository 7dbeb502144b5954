#include "Viewer/plain/AnimateByControl.h"

#include "DTO/util/AssertError.h"
#include "engine/picture/TextureCache.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

AnimateByControl::AnimateByControl(SpriteSquares* item, const std::string& squareFile, float minControlValue,
                                   float maxControlValue, float scaleToLoad)
    : item(item), minControlValue(minControlValue), maxControlValue(maxControlValue) {
    if (!item) showAssertError("AnimateByControl", "AnimateByControl", 22);
    if (!(minControlValue < maxControlValue))
        showAssertError("AnimateByControl", "AnimateByControl", 23, "\"Shape Width\" must be greater than 0");
    const SquareFile& file = PMSquareReader::sharedInstance().loadFile(
        PMResourceManager::fullPathFromRelativePath(squareFile), scaleToLoad);
    for (int square = 0; square < file.getNumberOfSquaresPerFrame(); ++square) {
        const auto* frames = file.getFrameMap(square);
        squareFrameMaps.push_back(frames ? *frames : SquareFile::FrameMap());
    }
    numberOfFrames = file.getMaxNumberOfFrames();
}

AnimateByControl::~AnimateByControl() {
    if (loadedFrames.empty()) return;
    loadedFrames.clear();
    engine::TextureCache::shared().removeUnused();
}

void AnimateByControl::createAllFrames(const std::string& folder) {
    for (const auto& frames : squareFrameMaps)
        for (const auto& [frame, square] : frames) {
            auto& picture = loadedFrames[square.name];
            if (picture) continue;
            picture = engine::SpriteFrame::fromFile(
                PMResourceManager::fullPathFromRelativePath(folder + square.name),
                {0, 0, square.width, square.height});
        }
}

void AnimateByControl::updateControlValue(float value) {
    if (!(value >= minControlValue && value <= maxControlValue && maxControlValue > minControlValue)) return;
    const float progress = (value - minControlValue) / (maxControlValue - minControlValue);
    currentFrameIndex = int(float(numberOfFrames - 1) * progress + 0.5f);
    const auto squaresItem = item.lock();
    if (!squaresItem) return;
    const auto folders = squaresItem->getSpriteFolders();
    const bool useSpriteSheets = squaresItem->getDTOAs<DTOSpriteSquares>()->getUseSpriteSheets();
    std::vector<Ptr<engine::SpriteFrame>> shown;
    for (const auto& frames : squareFrameMaps) {
        // A frame contains images only for the squares that change. The other squares keep the image of an
        // earlier frame.
        auto next = frames.upper_bound(currentFrameIndex);
        shown.push_back(next == frames.begin()
                            ? nullptr
                            : findFrame(folders, std::prev(next)->second.name, useSpriteSheets));
    }
    squaresItem->setDisplayFrame(shown);
}

Ptr<engine::SpriteFrame> AnimateByControl::findFrame(const std::vector<std::string>& folders,
                                                     const std::string& name, bool useSpriteSheets) const {
    auto found = loadedFrames.find(name);
    return found != loadedFrames.end() ? found->second
                                       : SquareFile::findFrame(folders, name, useSpriteSheets);
}

} // namespace pagemoor
