/*
 * Turns names into paths below the resource folder, then reads, tests or removes what lies there.
 * A name that begins with a slash passes unchanged; one for which no path is found becomes the
 * empty path.
 */
#include "engine/Files.h"

#include "utility/Files.h"

#include <filesystem>

namespace fs = std::filesystem;

namespace engine::files {

namespace {

std::string resourceFolder, writablePath;

std::string withSlash(std::string folder) {
    if (!folder.empty() && folder.back() != '/') folder += '/';
    return folder;
}

} // namespace

void setResourceFolder(std::string folder) { resourceFolder = withSlash(std::move(folder)); }
const std::string& getResourceFolder() { return resourceFolder; }
void setWritablePath(std::string folder) { writablePath = withSlash(std::move(folder)); }
const std::string& getWritablePath() { return writablePath; }

std::string fullPath(std::string_view name) {
    if (name.starts_with('/')) return std::string(name);
    return kiv::util::pathBelow(resourceFolder, name).value_or("");
}

std::string fullPathBeside(std::string_view file, std::string_view name) {
    std::string full = fullPath(file);
    // The folder keeps its slash: "/a/b.plist" gives "/a/". Without a slash, `npos + 1` wraps to 0
    // and the folder is empty.
    return kiv::util::pathBelow(full.substr(0, full.rfind('/') + 1), name).value_or("");
}

bool exists(std::string_view name) {
    std::error_code error;
    return fs::exists(fullPath(name), error);
}

std::optional<std::string> read(std::string_view name) { return kiv::util::readFile(fullPath(name)); }

bool remove(std::string_view name) {
    std::string path = fullPath(name);
    std::error_code error;
    // Asks for a regular file first, since `fs::remove` alone would also delete an empty folder.
    return fs::is_regular_file(path, error) && fs::remove(path, error);
}

} // namespace engine::files
