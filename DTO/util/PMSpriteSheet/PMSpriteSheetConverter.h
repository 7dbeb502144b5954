#pragma once

#include <string>
#include <string_view>

namespace pagemoor {

/// Converts the sprite sheets of a book from ".plist" to ".lss" files.
class PMSpriteSheetConverter {
public:
    void setDir(std::string folder) { baseFolder = std::move(folder); }
    /// Writes the ".lss" file into the same folder, and then deletes the ".plist" file. If the sheet cannot
    /// be read or written, or is outside the folder, the function changes nothing and returns false.
    bool convertPlistAtPath(std::string_view path);

private:
    std::string baseFolder;
};

} // namespace pagemoor
