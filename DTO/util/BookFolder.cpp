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
std::string productFolder, readersFolder;
} // namespace

std::string getProductFolder() {
    std::lock_guard lock(mutex);
    return productFolder;
}

void setProductFolder(std::string folder) {
    std::lock_guard lock(mutex);
    productFolder = std::move(folder);
}

std::string setReadersFolder(std::string folder) { return std::exchange(readersFolder, std::move(folder)); }

StorePictures::StorePictures() : reach(readersFolder, engine::files::getWritablePath()) {}

namespace {

/// Returns an empty text if the file is in a folder that the book must not read.
std::string pathInBook(std::string_view name) {
    if (name.front() == '/') {
        if (productFolder.empty() || !name.starts_with(productFolder))
            return engine::files::isInside(name, readersFolder) ? std::string(name) : "";
        name.remove_prefix(productFolder.size());
    }
    if (productFolder.empty()) return engine::files::fullPath(name);
    return kiv::util::pathBelow(productFolder, name).value_or("");
}

} // namespace

std::string bookPath(std::string_view name) {
    if (name.empty()) return {};
    std::string path = pathInBook(name);
    if (path.empty()) {
        std::string folder = productFolder.empty() ? engine::files::fullPath("book.plist") : productFolder;
        folder.resize(folder.rfind('/') + 1);
        kiv::util::log::Log::WriteError("\"" + std::string(name) + "\" lies outside of the book's folder" +
                                        kiv::util::hintAtLink(folder, name));
    }
    return path;
}

std::string soundName(const std::string& name) {
    if (kiv::util::CharEncode::findBeyondASCII(name) == name.size()) return name;
    std::string own = bookPath(name);
    if (!engine::files::exists(own)) return FilePath::getMappedASCIIFileName(name);
    // The name of the file may encode accents in another way than `name`.
    return own.ends_with(name) ? name : own;
}

std::string fontName(const std::string& name) {
    const std::filesystem::path own = bookPath(name);
    std::error_code error; // the name may be longer than the file system allows
    if (std::filesystem::is_regular_file(own, error)) return own;
    return own.empty() ? std::filesystem::path(name).filename().string() : name;
}

} // namespace pagemoor
