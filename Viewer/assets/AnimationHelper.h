#pragma once

#include "engine/scene/SpriteFrame.h"

#include <string>
#include <vector>

namespace pagemoor {

/// Finds the images of an animation by a name pattern.
class AnimationHelper {
public:
    /// Returns the images 1, 2, 3 and so on of a name pattern such as "run_%03d.png", up to the first missing
    /// number. The images are in the frame cache or in the folder of the book. A name without a number stands
    /// for a single image.
    static std::vector<engine::Ptr<engine::SpriteFrame>>
    arrayOfFramesWithNameFormat(const std::string& format);
    /// Returns the paths of the images that `arrayOfFramesWithNameFormat` would read from files, so that the
    /// files can be loaded in advance.
    static std::vector<std::string> findFilesWithNameFormat(const std::string& format);
};

} // namespace pagemoor
