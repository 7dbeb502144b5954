#pragma once

#include <string>
#include <string_view>

namespace pagemoor {

/// Turns the property-list sheets of a book into ".lss" files.
class PMSpriteSheetConverter {
public:
    void setDir(std::string folder) { dir = std::move(folder); }
    /// Writes the new file beside the property list and then deletes that one. Answers false, and leaves
    /// everything as it was, when the sheet cannot be read or written, or would lie outside the folder.
    bool convertPlistAtPath(std::string_view path);

private:
    std::string dir;
};

} // namespace pagemoor
