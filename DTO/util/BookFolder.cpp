#include "DTO/util/BookFolder.h"

#include "DTO/util/FilePath.h"
#include "engine/system/Files.h"
#include "utility/CharEncode.h"
#include "utility/Files.h"
#include "utility/Log.h"

#include <filesystem>
#include <mutex>
#include <utility>

namespace pagemoor {

namespace {
std::mutex mutex;
std::string productFolder, readerFilesFolder;
} // namespace

std::string getBookFolder() {
    std::lock_guard lock(mutex);
    return productFolder;
}

void setBookFolder(std::string folder) {
    std::lock_guard lock(mutex);
    productFolder = std::move(folder);
}

std::string setReaderFilesFolder(std::string folder) {
    return std::exchange(readerFilesFolder, std::move(folder));
}

WritableFolderAccess::WritableFolderAccess()
    : folderOverride(readerFilesFolder, engine::files::getWritablePath()) {}

namespace {

/// Returns an empty text if the file is in a folder that the book must not read.
std::string findPathInBook(std::string_view name) {
    if (name.front() == '/') {
        if (productFolder.empty() || !name.starts_with(productFolder))
            return engine::files::isInResourcesOrFolder(name, readerFilesFolder) ? std::string(name) : "";
        name.remove_prefix(productFolder.size());
    }
    if (productFolder.empty()) return engine::files::getFullPath(name);
    return kiv::util::resolvePathBelow(productFolder, name).value_or("");
}

} // namespace

std::string resolveBookPath(std::string_view name) {
    if (name.empty()) return {};
    std::string path = findPathInBook(name);
    if (path.empty()) {
        std::string folder = productFolder.empty() ? engine::files::getFullPath("book.plist") : productFolder;
        folder.resize(folder.rfind('/') + 1);
        kiv::util::log::Log::WriteError("The file \"" + std::string(name) +
                                        "\" is outside of the book's folder" +
                                        kiv::util::getOutsideLinkHint(folder, name));
    }
    return path;
}

std::string getSoundNameForJava(const std::string& name) {
    if (kiv::util::CharEncode::findNonASCII(name) == name.size()) return name;
    std::string own = resolveBookPath(name);
    if (!engine::files::exists(own)) return FilePath::getMappedASCIIFileName(name);
    // The name of the file on the device may encode accents in another way than `name`. The Java side would
    // then not find `name`, so the path of the file is returned instead.
    return own.ends_with(name) ? name : own;
}

std::string resolveFont(const std::string& name) {
    const std::filesystem::path own = resolveBookPath(name);
    std::error_code error; // the name may be longer than the file system allows
    if (std::filesystem::is_regular_file(own, error)) return own;
    return own.empty() ? std::filesystem::path(name).filename().string() : name;
}

} // namespace pagemoor
