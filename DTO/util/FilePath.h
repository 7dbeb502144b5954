#pragma once

#include <string>
#include <string_view>

namespace pagemoor {

/// Functions for the names of files and folders that belong to a book.
class FilePath {
public:
    /// Returns the name under which a package stores a sound file. Most accented letters are replaced by two
    /// ASCII characters, so "Maçã.mp3" becomes "Mac#a@.mp3".
    static std::string getMappedASCIIFileName(std::string_view name);
    /// Returns the name of the folder for a book or a page. Most accents are removed, so "Página Única"
    /// becomes "Pagina Unica".
    static std::string getASCIIFileNameForPage(std::string_view name);

    /// Returns the name of a book file without accents and ".plist", so "Página.plist" becomes "Pagina".
    static std::string getBookName(std::string_view file);
    /// The names of the files that contain the lists of a book.
    static constexpr const char *pageList = "pages.plist", *fontList = "fonts.plist",
                                *variableList = "variables.plist", *templateList = "templates.plist";
    static constexpr auto allLists = {pageList, fontList, variableList, templateList};
    /// Returns the folder for the lists of a book, such as its fonts and variables. It is relative to the
    /// folder of the book file.
    static std::string getFolderForAuxFiles(const std::string& bookName) { return "plists/" + bookName; }
    static std::string getRelativeFilePathForAuxFiles(std::string_view file, const std::string& list) {
        return getFolderForAuxFiles(getBookName(file)) + "/" + list;
    }
    static std::string getFolderForPage(const std::string& bookName, const std::string& pageName) {
        return "pages/" + bookName + "/" + pageName;
    }
};

} // namespace pagemoor
