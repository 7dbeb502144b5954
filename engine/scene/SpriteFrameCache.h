#pragma once

#include "engine/scene/SpriteFrame.h"

#include <map>
#include <set>
#include <span>

namespace engine {

struct SheetFile;

/// Pictures by name, most of them from sheets. Removed frames stay alive for those who show them.
class SpriteFrameCache {
public:
    static SpriteFrameCache& shared();

    /// Takes the place of one that has the name.
    void add(std::string_view name, Ptr<SpriteFrame> frame);
    /// Null when there is none.
    Ptr<SpriteFrame> find(std::string_view name) const;

    /// All pictures of a sheet, which lies beside its texture. Adding it again brings back what was removed,
    /// and costs nothing when that was nothing. Answers whether the sheet is there.
    bool addSheet(std::string_view file);
    /// The same for one that was read from the file.
    bool add(const SheetFile& sheet, std::string_view file);

    void remove(std::string_view name);
    void remove(std::span<const std::string> names);
    enum class Which { All, OnlyUnused };
    void removeSheet(std::string_view file, Which which = Which::All);
    void removeTexture(const Texture* texture);
    /// Those that nobody else holds.
    void removeUnused();
    void removeAll();

private:
    std::map<std::string, Ptr<SpriteFrame>, std::less<>> frames;
    /// Full paths of sheets that are here whole; any removal makes that doubtful for all.
    std::set<std::string, std::less<>> loadedSheets;
};

} // namespace engine
