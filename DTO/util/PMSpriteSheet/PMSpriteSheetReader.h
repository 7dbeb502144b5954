#pragma once

#include <map>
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
    /// The pictures go once everybody who loaded the sheet has unloaded it. `onlyUnused` leaves those of a
    /// ".plist" sheet that somebody still shows.
    void unloadSpriteSheet(std::string_view path, bool onlyUnused = false);
    /// All pictures went together, so nobody has loaded anything any more.
    void forgetLoads() { loads.clear(); }
    /// Adds the frames again that the cache has dropped. If other sheets have frames of the same names, those
    /// of this sheet are used.
    void reAddFramesFromFile(std::string_view path);

    /// As the sheet names it; empty when it does not.
    std::string getTextureName(std::string_view path);
    std::vector<std::string> getFramesFromFile(std::string_view path);

private:
    std::map<std::string, int, std::less<>> loads;
};

} // namespace pagemoor
