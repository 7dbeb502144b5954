#pragma once

#include "engine/picture/Texture.h"

#include <map>

namespace engine {

/// The textures of files, each loaded once. Keys are full paths.
class TextureCache {
public:
    static TextureCache& shared();

    /// The texture of a file, from the cache or the disk; null, with a line in the log, when it has none.
    Ptr<Texture> load(std::string_view path);
    /// Only from the cache; null when it is not there.
    Ptr<Texture> find(std::string_view path) const;
    /// Takes the place of one that has the key.
    void add(std::string_view key, Ptr<Texture> texture);
    /// To walk. What the walk removes must be gathered first.
    const std::map<std::string, Ptr<Texture>, std::less<>>& getTextures() const { return textures; }

    // --- Removed textures stay alive for those who show them; the next `load` reads the file again
    void remove(std::string_view path);
    void remove(const Texture* texture);
    /// Those that nobody else holds.
    void removeUnused();
    void removeAll();

private:
    std::map<std::string, Ptr<Texture>, std::less<>> textures;
};

} // namespace engine
