#pragma once

#include "engine/action/Animation.h"

#include <map>
#include <string>
#include <vector>

namespace pagemoor {

/// An image that is shown in one square of an animation. The animation is divided into squares, and each
/// square shows its own sequence of images.
struct TSquare {
    std::string name;
    float x = 0, y = 0, width = 0, height = 0;
    /// The square with the index `squareIndex` shows this image, beginning with the frame `frameIndex`.
    int frameIndex = 0, squareIndex = 0;
    int durationInFrames = 0; ///< how long the square shows this image, in frames
};

/// A file with an animation that is divided into squares. Each square shows its own sequence of images.
class SquareFile {
public:
    using FrameMap = std::map<int, TSquare>;

    /// Creates an animation without squares.
    SquareFile() = default;
    /// Reads a file, and multiplies the positions in the file by `scale`. Logs an error if the file is
    /// missing or incomplete.
    SquareFile(const std::string& path, float scale);

    int getNumberOfSquaresPerFrame() const { return int(framesBySquareIndex.size()); }
    /// Returns the duration of the animation in frames. It is the same for all squares.
    int getMaxNumberOfFrames() const;
    /// Returns null and logs a message if the square does not exist.
    const FrameMap* getFrameMap(int square) const;
    /// Returns the file name of the first image in the square, or an empty text.
    std::string getSquareName(int square) const;
    /// Returns (-1, -1) if the square does not exist or has no first image.
    kiv::math::Point getSquarePosition(int square) const;

    /// Loads the images of all squares from a folder of the book into the engine's frame cache. Only
    /// `findFrame` can find these images there.
    void preloadAnimationFrames(const std::string& folder) const;
    /// Returns the image that was preloaded from one of the folders. The first folder with such an image is
    /// used. If there is none, returns the image of this name from a loaded sprite sheet, or null. With
    /// `useSpriteSheets`, the sprite sheets are searched before the preloaded images.
    static kiv::util::Ptr<engine::SpriteFrame> findFrame(const std::vector<std::string>& folders,
                                                         const std::string& name, bool useSpriteSheets);
    /// Returns the images of each square, in the order in which they are shown. Uses `findFrame` to find
    /// them.
    std::vector<std::vector<engine::Animation::Frame>> loadFrames(const std::string& folder = "",
                                                                  bool useSpriteSheets = false) const;

private:
    /// Returns the images that the square with the index `square` shows, in the order in which they appear.
    std::vector<const TSquare*> getFrameSequence(int square) const;

    std::map<int, FrameMap> framesBySquareIndex;
};

/// Loads the animation files of a page (see `SquareFile`), and keeps them in memory.
class PMSquareReader {
public:
    static PMSquareReader& sharedInstance();
    /// Removes all files from memory.
    static void clearInstance();

    /// Returns a file. Each file is read only once, so `scale` has no effect in later calls with the same
    /// `path`. If `path` is empty, returns the file of the previous call. The reference is valid until
    /// `clearInstance` is called.
    const SquareFile& loadFile(const std::string& path, float scale);

    // The next functions refer to the file of the last `loadFile` call. Inside this project, use the returned
    // `SquareFile` instead.
    int getNumberOfSquaresPerFrame() const { return current->getNumberOfSquaresPerFrame(); }
    int getMaxNumberOfFrames() const { return current->getMaxNumberOfFrames(); }
    const SquareFile::FrameMap* getFrameMap(int square) const { return current->getFrameMap(square); }
    std::string getSquareName(int square) const { return current->getSquareName(square); }
    kiv::math::Point getSquarePosition(int square) const { return current->getSquarePosition(square); }
    void preloadAnimationFrames(const std::string& folder) const { current->preloadAnimationFrames(folder); }
    auto loadFrames(const std::string& folder = "") const { return current->loadFrames(folder); }

private:
    static const SquareFile emptyFile;

    std::map<std::string, SquareFile> files;
    const SquareFile* current = &emptyFile;
};

} // namespace pagemoor
