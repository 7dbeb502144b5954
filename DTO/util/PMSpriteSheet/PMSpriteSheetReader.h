#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace pagemoor {

/// Brings the pictures of sprite sheets, ".plist" or ".lss", into the engine's frame cache and takes them out
/// again. Any other file is ignored.
class PMSpriteSheetReader {
public:
    static PMSpriteSheetReader& sharedInstance();

    void loadSpriteSheet(std::string_view path);
    /// `onlyUnused` leaves those pictures of a ".plist" sheet that somebody still shows.
    void unloadSpriteSheet(std::string_view path, bool onlyUnused = false);
    /// Brings back what the cache has dropped.
    void reAddFramesFromFile(std::string_view path);

    /// As the sheet names it; empty when it does not.
    std::string getTextureName(std::string_view path);
    std::vector<std::string> getFramesFromFile(std::string_view path);
};

} // namespace pagemoor
