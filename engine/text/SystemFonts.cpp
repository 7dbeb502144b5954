#include "engine/text/SystemFonts.h"

#include <cctype>
#include <filesystem>
#include <map>

namespace fs = std::filesystem;

namespace engine::systemFonts {

namespace {

/// Returns a simplified name for comparisons. It is the same for "Open Sans" and "OpenSans-Regular".
std::string simplifyName(std::string_view name) {
    std::string plain;
    for (unsigned char c : name)
        if (c >= 0x80 || std::isalnum(c)) plain += char(std::tolower(c));
    constexpr std::string_view regular = "regular";
    if (plain.size() > regular.size() && plain.ends_with(regular))
        plain.resize(plain.size() - regular.size());
    return plain;
}

/// Returns the installed font files by their simplified names. The name of a font is taken from its file
/// name, so that no file must be opened.
const std::map<std::string, std::string>& getInstalledFonts() {
    static const auto found = [] {
        std::map<std::string, std::string> files;
        for (const char* folder : {"/system/fonts", "/usr/share/fonts", "/usr/local/share/fonts"}) {
            std::error_code error;
            fs::recursive_directory_iterator entry(folder, fs::directory_options::skip_permission_denied,
                                                   error);
            for (; !error && entry != fs::end(entry); entry.increment(error)) {
                const fs::path& path = entry->path();
                if (path.extension() != ".ttf" && path.extension() != ".otf" && path.extension() != ".ttc")
                    continue;
                // If two files have the same name, the first path in alphabetical order is used. The choice
                // is then the same on every start.
                std::string& file = files[simplifyName(path.stem().string())];
                if (file.empty() || path < file) file = path;
            }
        }
        return files;
    }();
    return found;
}

} // namespace

std::string find(std::string_view name) {
    auto file = getInstalledFonts().find(simplifyName(name));
    return file == getInstalledFonts().end() ? "" : file->second;
}

std::vector<std::string> getFallbackFonts(bool bold) {
    std::vector<std::string> paths;
    for (std::string name : {"Roboto", "Liberation Sans", "DejaVu Sans", "Noto Sans", "Noto Sans Symbols",
                             "Noto Emoji", "Symbola", "Droid Sans Fallback", "Droid Sans Fallback Full"}) {
        std::string path = bold ? find(name + " Bold") : "";
        if (path.empty()) path = find(name);
        if (!path.empty()) paths.push_back(path);
    }
    if (paths.empty() && !getInstalledFonts().empty()) paths.push_back(getInstalledFonts().begin()->second);
    return paths;
}

std::vector<std::string> getAllFonts(bool bold) {
    std::vector<std::string> paths;
    for (bool isBold : {bold, !bold})
        for (const auto& [name, path] : getInstalledFonts())
            if (name.ends_with("bold") == isBold) paths.push_back(path);
    return paths;
}

} // namespace engine::systemFonts
