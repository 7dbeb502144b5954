#pragma once

#include "utility/Plist.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What a sprite sheet says about its pictures. It comes as a property list, or as an ".lss" file, which is
/// read at once. Places and sizes are texts (utility/GeometryText.h).
struct SheetFile {
    /// The one in which all of this is kept. Property lists may have any from 0 to 3.
    static constexpr int knownFormat = 2;

    struct Frame {
        std::string name, frame, offset;
        bool rotated = false;
        std::string sourceColorRect, sourceSize;
    };

    int format = 0;
    std::string realTextureFileName, size, smartupdate, textureFileName;
    std::vector<Frame> frames;

    /// Either kind, by its extension; nothing, with a line in the log, when it cannot be read.
    static std::optional<SheetFile> read(std::string_view path);
    static SheetFile fromPlist(pagemoor::DictionaryNode root);
    /// Nothing when even the part before the frames is cut.
    static std::optional<SheetFile> fromLss(std::string_view bytes);
    /// As an ".lss" file, the frames ordered by name. Nothing when a text is too long for it.
    std::optional<std::string> toLss() const;
};

} // namespace engine
