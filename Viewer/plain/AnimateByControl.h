#pragma once

#include "DTO/util/PMSquareReader.h"
#include "Viewer/plain/SpriteSquares.h"

namespace pagemoor {

/// Lets a value, such as how far an item was dragged or turned, choose the frame that a squares item shows.
class AnimateByControl {
public:
    /// The frames go from `minimum` to `maximum`, which is above 0.
    AnimateByControl(SpriteSquares* item, const std::string& squareFile, float minimum, float maximum,
                     float scaleToLoad);
    ~AnimateByControl();

    /// Loads the pictures of all frames from a folder of the book, for items without sheets.
    void createAllFrames(const std::string& folder);
    /// Values out of the range change nothing.
    void updateControlValue(float value);
    int getCurrentFrameIndex() const { return currentFrameIndex; }
    int getNumberOfFrames() const { return numberOfFrames; }

private:
    Ptr<engine::SpriteFrame> findFrame(const std::string& name) const;

    WeakPtr<SpriteSquares> item;
    float minimum, maximum;
    std::vector<PMSquareReader::FrameMap> squares;
    int numberOfFrames, currentFrameIndex = 0;
    std::map<std::string, Ptr<engine::SpriteFrame>> prepared;
};

} // namespace pagemoor
