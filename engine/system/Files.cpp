#include "engine/system/Files.h"

#include "utility/Files.h"

#include <filesystem>

namespace fs = std::filesystem;

namespace engine::files {

namespace {

std::string resourceFolder, externalFolder, writablePath;

std::string withSlash(std::string folder) {
    if (!folder.empty() && folder.back() != '/') folder += '/';
    return folder;
}

} // namespace

void setResourceFolder(std::string folder) { resourceFolder = withSlash(std::move(folder)); }
void setExternalFolder(std::string folder) { externalFolder = withSlash(std::move(folder)); }
void setWritablePath(std::string folder) { writablePath = withSlash(std::move(folder)); }
const std::string& getWritablePath() { return writablePath; }

std::string fullPath(std::string_view name) {
    if (name.starts_with('/')) return std::string(name);
    std::string packaged = kiv::util::pathBelow(resourceFolder, name).value_or("");
    if (externalFolder.empty() || packaged.empty() || fs::exists(packaged)) return packaged;
    std::string external = kiv::util::pathBelow(externalFolder, name).value_or("");
    return !external.empty() && fs::exists(external) ? external : packaged;
}

bool isInside(std::string_view path) {
    auto holds = [&](std::string_view folder) {
        return !folder.empty() && path.starts_with(folder) &&
               kiv::util::pathBelow(std::string(folder), path.substr(folder.size()));
    };
    return holds(resourceFolder) || holds(externalFolder) || holds(writablePath);
}

std::string fullPathBeside(std::string_view file, std::string_view name) {
    std::string full = fullPath(file);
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
    return fs::is_regular_file(path, error) && fs::remove(path, error);
}

} // namespace engine::files
