#include "engine/scene/SpriteFrameCache.h"

#include "engine/picture/SheetFile.h"
#include "engine/picture/TextureCache.h"
#include "engine/system/Files.h"
#include "utility/GeometryText.h"
#include "utility/Log.h"

namespace engine {

namespace {

/// The picture that the sheet names, or the one that has its name: sheets are renamed with their pictures.
Ptr<Texture> textureOf(const SheetFile& sheet, const std::string& path) {
    std::string named = files::fullPathBeside(path, sheet.textureFileName);
    std::string own = path.substr(0, path.rfind('.')) + ".png";
    bool takesOwn = sheet.textureFileName.empty() || (!files::exists(named) && files::exists(own));
    return TextureCache::shared().load(takesOwn ? own : named);
}

} // namespace

SpriteFrameCache& SpriteFrameCache::shared() {
    static SpriteFrameCache cache;
    return cache;
}

void SpriteFrameCache::add(std::string_view name, Ptr<SpriteFrame> frame) {
    if (frame) frames.insert_or_assign(std::string(name), std::move(frame));
}

Ptr<SpriteFrame> SpriteFrameCache::find(std::string_view name) const {
    auto found = frames.find(name);
    return found == frames.end() ? nullptr : found->second;
}

bool SpriteFrameCache::addSheet(std::string_view file) {
    std::string path = files::fullPath(file);
    if (loadedSheets.contains(path)) return true;
    auto sheet = SheetFile::read(path);
    if (!sheet || !add(*sheet, path)) return false;
    loadedSheets.insert(std::move(path));
    return true;
}

bool SpriteFrameCache::add(const SheetFile& sheet, std::string_view file) {
    using namespace kiv::math;
    std::string path = files::fullPath(file);
    auto texture = textureOf(sheet, path);
    if (!texture) return false;
    std::vector<std::string> lost;
    for (const SheetFile::Frame& frame : sheet.frames) {
        auto rect = toRect(frame.frame);
        if (rect.size.isEmpty()) {
            lost.push_back(frame.name);
            continue;
        }
        // Frames that stayed when others of the sheet went are still the right ones.
        auto known = find(frame.name);
        if (known && known->getTexture() == texture && known->getRect() == rect) continue;
        add(frame.name, kiv::util::make<SpriteFrame>(texture, rect, frame.rotated, toPoint(frame.offset),
                                                     toSize(frame.sourceSize)));
    }
    if (!lost.empty())
        kiv::util::log::Log::WriteError(
            "Sheet " + path + ": no place for " + lost.front() +
            (lost.size() > 1 ? " and " + std::to_string(lost.size() - 1) + " more" : ""));
    return true;
}

void SpriteFrameCache::remove(std::string_view name) { remove(std::array{std::string(name)}); }

void SpriteFrameCache::remove(std::span<const std::string> names) {
    for (auto& name : names) frames.erase(name);
    loadedSheets.clear();
}

void SpriteFrameCache::removeSheet(std::string_view file, Which which) {
    auto sheet = SheetFile::read(file);
    if (!sheet) return;
    for (const SheetFile::Frame& frame : sheet->frames) {
        auto found = frames.find(frame.name);
        if (found == frames.end()) continue;
        if (which == Which::All || kiv::util::dropIfUnused(found->second)) frames.erase(found);
    }
    loadedSheets.clear();
}

void SpriteFrameCache::removeTexture(const Texture* texture) {
    std::erase_if(frames, [&](auto& entry) { return entry.second->getTexture() == texture; });
    loadedSheets.clear();
}

void SpriteFrameCache::removeUnused() {
    kiv::util::eraseUnused(frames);
    loadedSheets.clear();
}

void SpriteFrameCache::removeAll() {
    frames.clear();
    loadedSheets.clear();
}

} // namespace engine
