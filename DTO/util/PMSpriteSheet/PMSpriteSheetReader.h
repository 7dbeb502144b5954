#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace pagemoor {

/// Adds the frames of sprite sheets to the engine's frame cache, and removes them again. Sprite sheets are
/// ".plist" or ".lss" files. Other files are ignored.
class PMSpriteSheetReader {
public:
    static PMSpriteSheetReader& sharedInstance();

    void loadSpriteSheet(std::string_view path);
    /// Must be called once for each call of `loadSpriteSheet`. The last of these calls removes the frames of
    /// the sheet from the cache. With `onlyUnused`, frames of a ".plist" sheet stay in the cache if they are
    /// still in use.
    void unloadSpriteSheet(std::string_view path, bool onlyUnused = false);
    /// Must be called after the frame cache was cleared, because no sheet is loaded any more.
    void clearLoadCounts() { loadCounts.clear(); }
    /// Adds the frames of a sheet again after frames were removed from the cache. The frames of a ".plist"
    /// sheet then replace frames with the same names that another sheet has added. A ".lss" sheet only adds
    /// the frames that are missing in the cache (see `SpriteFrameCache::isMissing`).
    ///
    /// Compatibility: existing books use the same frame names in several ".lss" sheets. If these sheets also
    /// replaced frames, the images in one `PageItemBlock` would change when another one shows a new block.
    void reAddFramesFromFile(std::string_view path);

    /// Returns the image file that the sheet names, or an empty text.
    std::string getTextureName(std::string_view path);
    std::vector<std::string> getFramesFromFile(std::string_view path);

private:
    std::map<std::string, int, std::less<>> loadCounts;
};

} // namespace pagemoor
