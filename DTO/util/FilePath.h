#pragma once

#include <string>
#include <string_view>

namespace pagemoor {

/// The names of a book's files.
class FilePath {
public:
    /// Sounds are stored under names in which every accented letter is two plain characters: "Maçã.mp3" is
    /// "Mac#a@.mp3".
    static std::string getMappedASCIIFileName(std::string_view name);
    /// Folders of books and pages leave the accents out: "Pagina Unica".
    static std::string getASCIIFileNameForPage(std::string_view name);

    /// "Página.plist" is "Pagina".
    static std::string getBookName(std::string_view file);
    /// Where the lists of a book lie, beside its file.
    static std::string getFolderForAuxFiles(const std::string& bookName) { return "plists/" + bookName; }
    static std::string getRelativeFilePathForAuxFiles(std::string_view file, const std::string& list) {
        return getFolderForAuxFiles(getBookName(file)) + "/" + list;
    }
    static std::string getFolderForPage(const std::string& bookName, const std::string& pageName) {
        return "pages/" + bookName + "/" + pageName;
    }
};

} // namespace pagemoor
