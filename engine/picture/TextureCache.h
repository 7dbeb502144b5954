#pragma once

#include "engine/picture/Texture.h"

#include <map>

namespace engine {

/// The textures of loaded image files. A file whose texture is in the cache is not loaded again. The keys are
/// full paths.
class TextureCache {
public:
    static TextureCache& shared();

    /// Returns the texture of a file. The file is loaded if it is not in the cache yet. If it cannot be read,
    /// this function logs an error and returns null.
    Ptr<Texture> load(std::string_view path);
    /// Returns null if the texture is not in the cache.
    Ptr<Texture> find(std::string_view path) const;
    /// Returns all textures. The cache must not be changed while a caller iterates over them.
    const std::map<std::string, Ptr<Texture>, std::less<>>& getTextures() const { return textures; }

    // --- Removal. A removed texture exists until its last user is deleted. The next call of `load` reads the
    // file again.
    void remove(std::string_view path);
    void remove(const Texture* texture);
    /// Removes the texture of a file if it is used by nobody except the cache.
    void removeIfUnused(std::string_view path);
    /// Removes all textures that are used by nobody except the cache.
    void removeUnused();
    void removeAll();

private:
    std::map<std::string, Ptr<Texture>, std::less<>> textures;
};

} // namespace engine
