#include "engine/picture/TextureCache.h"

#include "engine/picture/PictureFile.h"
#include "engine/picture/PicturesAhead.h"
#include "engine/system/Files.h"
#include "utility/Log.h"

#include <fstream>

namespace engine {

using kiv::util::log::Log;

namespace {

void tellOfTurned(const std::string& path) {
    std::string head(4096, '\0');
    std::ifstream(path, std::ios::binary).read(head.data(), std::streamsize(head.size()));
    if (PictureFile::isTurned(head))
        Log::WriteError(
            "Picture not upright: " + path +
            ". Other programs turn it as its camera noted. What they export is upright here, too");
}

} // namespace

TextureCache& TextureCache::shared() {
    static TextureCache cache;
    return cache;
}

Ptr<Texture> TextureCache::load(std::string_view path) {
    if (auto known = find(path)) return known;
    auto full = files::fullPath(path);
    auto texture = PicturesAhead::shared().take(full);
    if (!texture) texture = Texture::fromFile(full.empty() ? std::string(path) : full);
    if (texture) textures[full] = texture;
    if (texture && Log::isForMakers) tellOfTurned(full);
    return texture;
}

Ptr<Texture> TextureCache::find(std::string_view path) const {
    auto found = textures.find(files::fullPath(path));
    return found == textures.end() ? nullptr : found->second;
}

void TextureCache::add(std::string_view key, Ptr<Texture> texture) {
    if (texture) textures[files::fullPath(key)] = std::move(texture);
}

void TextureCache::remove(std::string_view path) { textures.erase(files::fullPath(path)); }

void TextureCache::remove(const Texture* texture) {
    std::erase_if(textures, [&](auto& entry) { return entry.second == texture; });
}

void TextureCache::removeUnused() { kiv::util::eraseUnused(textures); }

void TextureCache::removeAll() { textures.clear(); }

} // namespace engine
