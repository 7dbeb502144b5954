#include "engine/SpriteFrameCache.h"

#include "engine/Files.h"
#include "engine/TextureCache.h"
#include "utility/GeometryText.h"
#include "utility/Log.h"
#include "utility/Plist.h"

namespace engine {

namespace {

/// The picture that a sheet names, or the one that has its name.
Ptr<Texture> textureOf(std::string_view plist, const pagemoor::DictionaryNode& root) {
    auto name = root.getDictionary("metadata").getStringValue("textureFileName");
    if (!name.empty()) return TextureCache::shared().load(files::fullPathBeside(plist, name));
    return TextureCache::shared().load(std::string(plist.substr(0, plist.rfind('.'))) + ".png");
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

bool SpriteFrameCache::addSheet(std::string_view plist) {
    using namespace kiv::math;
    std::string path = files::fullPath(plist);
    if (loadedSheets.contains(path)) return true;
    pagemoor::Plist document;
    if (!document.open(path)) return false;
    auto root = document.getRootNode();
    auto texture = textureOf(path, root);
    if (!texture) return false;

    for (auto [name, node] : root.getDictionary("frames")) {
        auto entry = node.dictionary();
        auto rect = toRect(entry.getStringValue("frame"));
        if (rect.size.isEmpty()) {
            kiv::util::log::Log::WriteError("Sheet " + path + ": no place for " + std::string(name));
            continue;
        }
        // Frames that stayed when others of the sheet went are still the right ones.
        auto known = find(name);
        if (known && known->getTexture() == texture && known->getRect() == rect) continue;
        add(name, new SpriteFrame(texture, rect, entry.getStringValue("rotated") == "1",
                                  toPoint(entry.getStringValue("offset")),
                                  toSize(entry.getStringValue("sourceSize"))));
    }
    loadedSheets.insert(std::move(path));
    return true;
}

void SpriteFrameCache::remove(std::string_view name) { remove(std::array{std::string(name)}); }

void SpriteFrameCache::remove(std::span<const std::string> names) {
    for (auto& name : names) frames.erase(name);
    loadedSheets.clear();
}

void SpriteFrameCache::removeSheet(std::string_view plist, Which which) {
    pagemoor::Plist document;
    if (!document.open(files::fullPath(plist))) return;
    for (auto [name, node] : document.getRootNode().getDictionary("frames")) {
        auto found = frames.find(name);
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
