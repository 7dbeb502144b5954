#pragma once

#include "DTO/util/PMSquareReader.h"
#include "Viewer/plain/SpriteSquares.h"

namespace pagemoor {

/// Shows one frame of an animation, depending on a value such as the distance of a drag. The animated image
/// is divided into squares (see `SpriteSquares`).
class AnimateByControl {
public:
    /// Values between `minControlValue` and `maxControlValue` select a frame. `maxControlValue` must be
    /// greater than `minControlValue`. The positions in `squareFile` are multiplied by `scaleToLoad`.
    AnimateByControl(SpriteSquares* item, const std::string& squareFile, float minControlValue,
                     float maxControlValue, float scaleToLoad);
    ~AnimateByControl();

    /// Loads the images of all frames from a folder of the book. Needed if the images are not in a sprite
    /// sheet.
    void createAllFrames(const std::string& folder);
    /// Shows the frame for this value. Values outside the range are ignored.
    void updateControlValue(float value);
    int getCurrentFrameIndex() const { return currentFrameIndex; }
    int getNumberOfFrames() const { return numberOfFrames; }

private:
    /// Searches for an image in the images that `createAllFrames` has loaded, and then with
    /// `SquareFile::findFrame`. Returns null if the image was not found.
    Ptr<engine::SpriteFrame> findFrame(const std::vector<std::string>& folders, const std::string& name,
                                       bool useSpriteSheets) const;

    WeakPtr<SpriteSquares> item;
    float minControlValue, maxControlValue;
    /// The images of each square. The key is the number of the frame in which the image appears.
    std::vector<SquareFile::FrameMap> squareFrameMaps;
    int numberOfFrames, currentFrameIndex = 0;
    std::map<std::string, Ptr<engine::SpriteFrame>> loadedFrames;
};

} // namespace pagemoor
