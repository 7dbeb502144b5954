#include "engine/scene/SpriteFrameCache.h"

#include "engine/picture/SpriteSheetFile.h"
#include "engine/picture/TextureCache.h"
#include "engine/system/Files.h"
#include "utility/CharEncode.h"
#include "utility/GeometryText.h"
#include "utility/Log.h"

#include <algorithm>

namespace engine {

using kiv::util::CharEncode;

namespace {

/// Loads the texture that the sheet names. If there is no such file, uses the PNG file with the same name
/// as the sheet, because book authors often rename both files together.
Ptr<Texture> loadTexture(const SpriteSheetFile& sheet, const std::string& path) {
    std::string named = files::getSiblingPath(path, sheet.textureFileName);
    std::string own = path.substr(0, path.rfind('.')) + ".png";
    bool takesOwn = sheet.textureFileName.empty() || (!files::exists(named) && files::exists(own));
    return TextureCache::shared().load(takesOwn ? own : named);
}

} // namespace

SpriteFrameCache& SpriteFrameCache::shared() {
    static SpriteFrameCache cache;
    return cache;
}

Ptr<SpriteFrame>& SpriteFrameCache::findOrAddFrame(const std::string& sheetPath, std::string_view name) {
    const std::string composedName = CharEncode::composeAccents(name);
    removedFrameNames.erase(composedName);
    auto& sameName = framesByName[composedName];
    auto known = std::ranges::find(sameName, sheetPath, &Entry::sheetPath);
    if (known == sameName.end())
        sameName.push_back({sheetPath, nullptr});
    else
        std::rotate(known, known + 1, sameName.end());
    return sameName.back().frame;
}

void SpriteFrameCache::add(std::string_view name, Ptr<SpriteFrame> frame) {
    if (frame) findOrAddFrame("", name) = std::move(frame);
}

Ptr<SpriteFrame> SpriteFrameCache::find(std::string_view name) const {
    auto found = framesByName.find(CharEncode::composeAccents(name));
    return found == framesByName.end() ? nullptr : found->second.back().frame;
}

bool SpriteFrameCache::isMissing(std::string_view name) const {
    const std::string composedName = CharEncode::composeAccents(name);
    return removedFrameNames.contains(composedName) || !framesByName.contains(composedName);
}

bool SpriteFrameCache::addSheet(std::string_view file) {
    std::string path = files::getFullPath(file);
    if (loadedSheets.contains(path)) return true;
    auto sheet = SpriteSheetFile::read(path);
    if (!sheet || !add(*sheet, path)) return false;
    loadedSheets.insert(std::move(path));
    return true;
}

bool SpriteFrameCache::add(const SpriteSheetFile& sheet, std::string_view file) {
    using namespace kiv::math;
    std::string path = files::getFullPath(file);
    auto texture = loadTexture(sheet, path);
    if (!texture) return false;
    std::vector<std::string> lost;
    std::vector<Rect> stored;
    for (const SpriteSheetFile::Frame& frame : sheet.frames) {
        auto rect = toRect(frame.frame);
        if (rect.size.isEmpty()) {
            lost.push_back(frame.name);
            continue;
        }
        stored.push_back(frame.rotated ? Rect(rect.origin, {rect.size.height, rect.size.width}) : rect);
        // If only some frames of the sheet were removed, the other frames are still in the cache and are
        // kept.
        auto& known = findOrAddFrame(path, frame.name);
        if (known && known->getTexture() == texture && known->getRect() == rect) continue;
        known = kiv::util::make<SpriteFrame>(texture, rect, frame.rotated, toPoint(frame.offset),
                                             toSize(frame.sourceSize));
    }
    texture->measureImageDistance(stored);
    if (!lost.empty())
        kiv::util::log::Log::WriteError(
            "The sprite sheet " + path + " does not contain the size of the frame " + lost.front() +
            (lost.size() > 1 ? ", and of " + std::to_string(lost.size() - 1) + " more frames" : ""));
    return true;
}

template <class Predicate>
void SpriteFrameCache::removeIf(Predicate isRemoved) {
    for (auto& [name, sameName] : framesByName) {
        const auto count = sameName.size();
        for (auto entry = sameName.begin(); entry != sameName.end();)
            entry = isRemoved(*entry) ? sameName.erase(entry) : std::next(entry);
        if (sameName.size() < count) removedFrameNames.insert(name);
    }
    std::erase_if(framesByName, [](const auto& entry) { return entry.second.empty(); });
    loadedSheets.clear();
}

void SpriteFrameCache::remove(std::string_view name) { remove(std::array{std::string(name)}); }

void SpriteFrameCache::remove(std::span<const std::string> names) {
    for (auto& name : names) framesByName.erase(CharEncode::composeAccents(name));
    loadedSheets.clear();
}

void SpriteFrameCache::removeSheet(std::string_view file, FramesToRemove framesToRemove) {
    removeIf([&, path = files::getFullPath(file)](Entry& entry) {
        return entry.sheetPath == path &&
               (framesToRemove == FramesToRemove::All || kiv::util::releaseIfUnused(entry.frame));
    });
}

void SpriteFrameCache::removeTexture(const Texture* texture) {
    removeIf([&](const Entry& entry) { return entry.frame->getTexture() == texture; });
}

void SpriteFrameCache::removeAll() {
    framesByName.clear();
    removedFrameNames.clear();
    loadedSheets.clear();
}

} // namespace engine
