#pragma once

#include "engine/scene/SpriteFrame.h"

#include <string>
#include <vector>

namespace pagemoor {

class AnimationHelper {
public:
    /// The pictures 1, 2, 3, ... of a name such as "run_%03d.png", up to the first that is missing, from the
    /// frame cache or the book's files. A name without a number is that one picture.
    static std::vector<engine::Ptr<engine::SpriteFrame>>
    arrayOfFramesWithNameFormat(const std::string& format);
    /// Those of them that are files of their own, for whoever wants to read them early.
    static std::vector<std::string> filesWithNameFormat(const std::string& format);
};

} // namespace pagemoor
