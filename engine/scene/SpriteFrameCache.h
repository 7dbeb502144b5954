#pragma once

#include "engine/scene/SpriteFrame.h"

#include <map>
#include <set>
#include <span>
#include <vector>

namespace engine {

struct SpriteSheetFile;

/// Sprite frames by name, most of them from sprite sheets. If several sheets have a frame of the same name,
/// the one that was added last is used. Removed frames stay alive for those who show them.
class SpriteFrameCache {
public:
    static SpriteFrameCache& shared();

    /// Adds a frame that belongs to no sheet. It replaces an earlier one of the same name.
    void add(std::string_view name, Ptr<SpriteFrame> frame);
    /// Null when there is none.
    Ptr<SpriteFrame> find(std::string_view name) const;

    /// All pictures of a sheet, which lies beside its texture. Adding it again brings back what was removed,
    /// and costs nothing when that was nothing. Answers whether the sheet is there.
    bool addSheet(std::string_view file);
    /// The same for one that was read from the file.
    bool add(const SpriteSheetFile& sheet, std::string_view file);

    void remove(std::string_view name);
    void remove(std::span<const std::string> names);
    enum class FramesToAdd { All, OnlyUnused };
    /// Removes the frames of this sheet. Frames of the same names from other sheets stay.
    void removeSheet(std::string_view file, FramesToAdd which = FramesToAdd::All);
    void removeTexture(const Texture* texture);
    /// Those that nobody else holds.
    void removeUnused();
    void removeAll();

private:
    struct Entry {
        std::string sheet; ///< the full path, empty for a frame that belongs to no sheet
        Ptr<SpriteFrame> frame;
    };
    /// Uses the frame of this sheet before other frames of the same name. Returns the frame, which is null if
    /// the sheet had none.
    Ptr<SpriteFrame>& useFrameOf(const std::string& sheet, std::string_view name);
    template <class Predicate>
    void removeIf(Predicate isRemoved);

    /// The frames of each name, at most one for each sheet. The last one is used.
    std::map<std::string, std::vector<Entry>, std::less<>> frames;
    /// Full paths of sheets that are here whole; any removal makes that doubtful for all.
    std::set<std::string, std::less<>> loadedSheets;
};

} // namespace engine
