/*
 * Maps full paths to shared textures, so that later requests for a file get the same object.
 * `load` tries the cache, then the preloader, then the file. It stores only what succeeded, so a
 * file that failed is tried again at the next call.
 */
#include "engine/picture/TextureCache.h"

#include "engine/picture/ImagePreloader.h"
#include "engine/picture/PictureFile.h"
#include "engine/system/Files.h"
#include "utility/Log.h"

namespace engine {

using kiv::util::log::Log;

namespace {

/// Tells the book author if other programs show the image differently.
void warnAboutIgnoredProperties(const std::string& path) {
    // The whole file is read, because colour profiles for printing are often larger than 500 kB.
    const std::string file = files::read(path).value_or("");
    // An orientation of 1 means upright. `substr` also accepts a file that is shorter than 4096
    // bytes or empty.
    if (PictureFile::readOrientation(std::string_view(file).substr(0, 4096)) > 1)
        Log::WriteError("The image " + path +
                        " is not upright, because the program ignores the rotation that the camera has "
                        "stored in the file. Open the image in an image editor and export it again");
    if (PictureFile::needsColorConversion(file))
        Log::WriteError(
            "The image " + path +
            " can have other colours than in your drawing program, because the program ignores its "
            "colour profile. Export the image in the colour mode RGB with the colour profile sRGB");
}

} // namespace

TextureCache& TextureCache::shared() {
    static TextureCache cache;
    return cache;
}

Ptr<Texture> TextureCache::load(std::string_view path) {
    if (auto known = find(path)) return known;
    auto full = files::getFullPath(path);
    auto texture = ImagePreloader::shared().takeTexture(full);
    if (!texture) texture = Texture::fromFile(full.empty() ? std::string(path) : full);
    if (texture) textures[full] = texture;
    // A cached texture has already been returned above, so the check runs only when a texture is
    // newly stored. It reads the whole file once more, which costs time.
    if (texture && Log::isReadByBookAuthors) warnAboutIgnoredProperties(full);
    return texture;
}

Ptr<Texture> TextureCache::find(std::string_view path) const {
    auto found = textures.find(files::getFullPath(path));
    return found == textures.end() ? nullptr : found->second;
}

void TextureCache::remove(std::string_view path) { textures.erase(files::getFullPath(path)); }

void TextureCache::remove(const Texture* texture) {
    // The path is not known here, so every entry is compared by its pointer.
    std::erase_if(textures, [&](auto& entry) { return entry.second == texture; });
}

void TextureCache::removeIfUnused(std::string_view path) {
    const auto found = textures.find(files::getFullPath(path));
    // The comparison with `end` must come first, because the iterator of a missing path cannot be
    // dereferenced.
    if (found != textures.end() && kiv::util::releaseIfUnused(found->second)) textures.erase(found);
}

void TextureCache::removeUnused() { kiv::util::eraseUnused(textures); }

void TextureCache::removeAll() { textures.clear(); }

} // namespace engine
