#pragma once

#include "engine/action/Animation.h"

#include <map>
#include <string>
#include <vector>

namespace pagemoor {

/// One picture of one square.
struct TSquare {
    std::string name;
    float x = 0, y = 0, width = 0, height = 0;
    int frame = 0, square = 0;
    int frameStep = 0; ///< for how many frames the square shows it
};

/// Reads the files of pictures that are cut into squares, each of which plays frames of its own. Questions
/// are about the file that was loaded last.
class PMSquareReader {
public:
    static PMSquareReader& sharedInstance();
    /// Forgets all files.
    static void clearInstance();

    using FrameMap = std::map<int, TSquare>;

    /// Positions are multiplied by the scale. A file that was read before keeps its first one.
    void loadFile(const std::string& path, float scale);

    int getNumberOfSquaresPerFrame() const;
    /// Of the first square; the others have as many.
    int getMaxNumberOfFrames() const;
    /// Null, with a line in the log, for a square that is not there.
    const FrameMap* getFrameMap(int square) const;
    std::string getSquareName(int square) const;
    /// (-1, -1) for a square that is not there.
    kiv::math::Point getSquarePosition(int square) const;

    /// Loads the images of all squares from a folder of the book into the engine's frame cache. Only
    /// `findFrame` finds them there.
    void preloadAnimationFrames(const std::string& folder) const;
    /// Returns the image that was preloaded from the folder, otherwise the image of this name in a sprite
    /// sheet.
    static kiv::util::Ptr<engine::SpriteFrame> findFrame(const std::string& folder, const std::string& name);
    /// Returns for every square the images that `findFrame` finds.
    std::vector<std::vector<engine::Animation::Frame>> loadFrames(const std::string& folder = "") const;

private:
    using Squares = std::map<int, FrameMap>;

    /// The pictures that a square shows one after another.
    std::vector<const TSquare*> getShown(int square) const;

    std::map<std::string, Squares> files;
    const Squares* current = nullptr;
};

} // namespace pagemoor
