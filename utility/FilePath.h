#pragma once

#include <string>
#include <string_view>

namespace pagemoor {

/// Names of files without accents.
class FilePath {
public:
    /// Sounds are stored under names in which every accented letter is two plain characters: "Maçã.mp3" is
    /// "Mac#a@.mp3".
    static std::string getMappedASCIIFileName(std::string_view name);
    /// Folders of books and pages leave the accents out: "Pagina Unica".
    static std::string getASCIIFileNameForPage(std::string_view name);
};

} // namespace pagemoor
