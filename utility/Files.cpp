#include "utility/Files.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <memory>

namespace fs = std::filesystem;

namespace kiv::util {

std::optional<std::string> readFile(const std::string& path) {
    std::error_code error;
    if (!fs::is_regular_file(path, error)) return {};
    std::ifstream file(path, std::ios::binary);
    if (!file) return {};
    std::string bytes;
    bytes.resize(fs::file_size(path, error));
    if (error) return {};
    file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    if (file.bad()) return {};
    bytes.resize(static_cast<std::size_t>(file.gcount()));
    return bytes;
}

bool writeFile(const std::string& path, std::string_view bytes) {
    std::error_code error;
    fs::path folder = fs::path(path).parent_path();
    if (!folder.empty()) fs::create_directories(folder, error);

    std::string beside = path + ".new";
    std::ofstream file(beside, std::ios::binary | std::ios::trunc);
    file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    file.close();
    if (file) {
        fs::rename(beside, path, error);
        if (!error) return true;
    }
    fs::remove(beside, error);
    return false;
}

std::optional<std::string> pathBelow(const std::string& folder, std::string_view name) {
    fs::path relative(name);
    if (name.empty() || relative.is_absolute() || name.find('\0') != name.npos) return {};

    std::error_code error;
    fs::path base = fs::weakly_canonical(folder.empty() ? "." : folder, error);
    if (error) return {};
    fs::path at = base;
    for (const fs::path& part : relative) {
        if (part == "..") return {};
        at /= part;
        if (!fs::is_symlink(fs::symlink_status(at, error))) continue;
        // A link to nowhere is refused too: writing to it would make the file that it names.
        at = fs::canonical(at, error);
        if (error) return {};
        fs::path inside = at.lexically_relative(base);
        if (inside.empty() || *inside.begin() == "..") return {};
    }
    return folder.empty() || folder.back() == '/' ? folder + std::string(name)
                                                  : folder + "/" + std::string(name);
}

std::string safeFileName(std::string_view text) {
    std::string name(text);
    bool onlyDots = true;
    for (char& c : name) {
        onlyDots = onlyDots && c == '.';
        if (c == '/' || c == '\\' || static_cast<unsigned char>(c) < ' ') c = '_';
    }
    return onlyDots ? std::string(std::max<std::size_t>(name.size(), 1), '_') : name;
}

} // namespace kiv::util
