#include "engine/system/Files.h"

#include "utility/Files.h"

#include <algorithm>
#include <array>
#include <filesystem>
#include <mutex>

namespace fs = std::filesystem;

namespace engine::files {

namespace {

std::mutex mutex;
std::string resourceFolder, fallbackResourceFolder, writablePath;

std::string get(const std::string& folder) {
    std::lock_guard lock(mutex);
    return folder;
}

void set(std::string& folder, std::string path) {
    if (!path.empty() && path.back() != '/') path += '/';
    std::lock_guard lock(mutex);
    folder = std::move(path);
}

} // namespace

void setResourceFolder(std::string folder) { set(resourceFolder, std::move(folder)); }
void setFallbackResourceFolder(std::string folder) { set(fallbackResourceFolder, std::move(folder)); }
void setWritablePath(std::string folder) { set(writablePath, std::move(folder)); }
std::string getWritablePath() { return get(writablePath); }

std::string getFullPath(std::string_view name) {
    if (name.starts_with('/')) return std::string(name);
    std::string packaged = kiv::util::resolvePathBelow(get(resourceFolder), name).value_or("");
    const std::string folder = get(fallbackResourceFolder);
    std::error_code error; // prevents an exception if the name is too long for a file
    if (folder.empty() || packaged.empty() || fs::exists(packaged, error)) return packaged;
    std::string inFallbackFolder = kiv::util::resolvePathBelow(folder, name).value_or("");
    return !inFallbackFolder.empty() && fs::exists(inFallbackFolder, error) ? inFallbackFolder : packaged;
}

bool isInResourcesOrFolder(std::string_view path, const std::string& folder) {
    return std::ranges::any_of(std::array{get(resourceFolder), get(fallbackResourceFolder), folder},
                               [&](auto& root) {
                                   return !root.empty() && path.starts_with(root) &&
                                          kiv::util::resolvePathBelow(root, path.substr(root.size()));
                               });
}

std::string getSiblingPath(std::string_view file, std::string_view name) {
    std::string full = getFullPath(file);
    return kiv::util::resolvePathBelow(full.substr(0, full.rfind('/') + 1), name).value_or("");
}

bool exists(std::string_view name) {
    std::error_code error;
    return fs::exists(getFullPath(name), error);
}

std::optional<std::string> read(std::string_view name) { return kiv::util::readFile(getFullPath(name)); }

bool remove(std::string_view name) {
    std::string path = getFullPath(name);
    std::error_code error;
    return fs::is_regular_file(path, error) && fs::remove(path, error);
}

} // namespace engine::files
