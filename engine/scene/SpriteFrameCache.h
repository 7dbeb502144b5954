#pragma once

#include "engine/scene/SpriteFrame.h"

#include <map>
#include <set>
#include <span>
#include <vector>

namespace engine {

struct SpriteSheetFile;

/// The frames of all loaded sprite sheets, by name. If several sheets contain a frame with the same name, the
/// frame that was added last is used. A removed frame exists until the last object that uses it is deleted.
///
/// Some operating systems store "á" as "a" and a separate accent. Both spellings are the same name.
class SpriteFrameCache {
public:
    static SpriteFrameCache& shared();

    /// Adds a frame that belongs to no sheet. It replaces a frame with the same name that also belongs to no
    /// sheet.
    void add(std::string_view name, Ptr<SpriteFrame> frame);
    /// Returns null if there is no frame with this name.
    Ptr<SpriteFrame> find(std::string_view name) const;
    /// Returns true if no frame with this name was added yet, or if one was removed since the last `add`.
    /// After a removal, `find` may still return a frame from another sheet, because several sheets can
    /// contain the same name.
    bool isMissing(std::string_view name) const;

    /// Adds all frames of a sprite sheet. `file` is the description of the sheet. Its texture must be in the
    /// same folder or in a subfolder. Does nothing if all frames are already in the cache. Returns false if
    /// the sheet cannot be read.
    bool addSheet(std::string_view file);
    /// Adds all frames of a sprite sheet whose description was already read from `file`.
    bool add(const SpriteSheetFile& sheet, std::string_view file);

    /// Removes the frames with this name from all sheets.
    void remove(std::string_view name);
    void remove(std::span<const std::string> names);
    enum class FramesToRemove { All, OnlyUnused };
    /// Removes the frames of a sheet. With `OnlyUnused`, frames that are still in use are kept. Frames with
    /// the same names from other sheets are always kept.
    void removeSheet(std::string_view file, FramesToRemove framesToRemove = FramesToRemove::All);
    void removeTexture(const Texture* texture);
    void removeAll();

private:
    struct Entry {
        std::string sheetPath; ///< the full path, empty for a frame that belongs to no sheet
        Ptr<SpriteFrame> frame;
    };
    /// Returns a reference to the frame with this name from the sheet `sheetPath`. The frame is null if it is
    /// new, and the caller must then set it. If other sheets have a frame with the same name, `find` returns
    /// the frame of `sheetPath` after this call.
    Ptr<SpriteFrame>& findOrAddFrame(const std::string& sheetPath, std::string_view name);
    template <class Predicate>
    void removeIf(Predicate isRemoved);

    /// The frames of each name, at most one for each sheet. The last frame in a list is used.
    std::map<std::string, std::vector<Entry>, std::less<>> framesByName;
    /// A name is erased when a frame with this name is added.
    std::set<std::string, std::less<>> removedFrameNames;
    /// The full paths of all sheets whose frames are completely in the cache. The set is cleared whenever
    /// frames are removed, so that their sheets can be loaded again.
    std::set<std::string, std::less<>> loadedSheets;
};

} // namespace engine
