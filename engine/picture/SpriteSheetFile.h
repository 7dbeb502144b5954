#pragma once

#include "utility/Plist.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The description of a sprite sheet, with the name, position and size of each sprite. It is read from a
/// property list or from a binary ".lss" file, which loads faster. Positions and sizes are texts (see
/// utility/GeometryText.h).
struct SpriteSheetFile {
    /// The format number that an ".lss" file must have. Property lists may have the formats 0 to 3, and
    /// `fromPlist` converts them to this format.
    static constexpr int supportedFormatNumber = 2;

    struct Frame {
        std::string name;
        std::string frame;  ///< the rectangle of the sprite in the texture
        std::string offset; ///< from the centre of the whole image to the centre of the stored part
        bool rotated = false;
        std::string sourceColorRect; ///< the part of the image that is not transparent; stored but not used
        std::string sourceSize;      ///< the size of the image with its transparent margins
    };

    int format = 0;
    std::string realTextureFileName; ///< the file name that the authoring tool gave the texture
    std::string size;
    std::string smartupdate;     ///< a checksum from the tool that created the sheet; stored but not used
    std::string textureFileName; ///< the file to load, relative to the folder of the sheet
    std::vector<Frame> frames;

    /// Reads a property list or an ".lss" file, depending on the extension. If this fails, the function logs
    /// an error and returns nothing.
    static std::optional<SpriteSheetFile> read(std::string_view path);
    static SpriteSheetFile fromPlist(pagemoor::DictionaryNode root);
    /// Reads the content of an ".lss" file. Returns nothing if its header is incomplete.
    static std::optional<SpriteSheetFile> fromBinary(std::string_view bytes);
    /// Returns the content of an ".lss" file, with the frames sorted by name. Returns nothing if a text is
    /// too long for this format.
    std::optional<std::string> toBinary() const;
};

} // namespace engine
