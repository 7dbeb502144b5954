#include "DTO/util/PMSpriteSheet/PMSpriteSheetReader.h"

#include "DTO/util/AssertBox.h"
#include "DTO/util/PMSpriteSheet/SheetFile.h"
#include "engine/Files.h"
#include "engine/SpriteFrameCache.h"
#include "engine/TextureCache.h"
#include "utility/GeometryText.h"
#include "utility/TimeMeasure.h"

namespace pagemoor {

namespace {

bool isLss(std::string_view path) { return path.ends_with(".lss"); }
bool isPlist(std::string_view path) { return path.ends_with(".plist"); }

/// The picture that the sheet names, or the one that has its name.
engine::Ptr<engine::Texture> textureOf(const SheetFile& sheet, std::string_view path) {
    std::string full = engine::files::fullPath(path);
    return engine::TextureCache::shared().load(
        sheet.textureFileName.empty() ? full.substr(0, full.rfind('.')) + ".png"
                                      : engine::files::fullPathBeside(full, sheet.textureFileName));
}

enum class Which { All, Missing };

void addFrames(std::string_view path, Which which) {
    auto sheet = SheetFile::read(path);
    if (!sheet) return;
    if (sheet->format != SheetFile::knownFormat) {
        assertBox("PMSpriteSheetReader.cpp", "addSpriteSheets", __LINE__);
        return;
    }
    auto texture = textureOf(*sheet, path);
    if (!texture) return;
    auto& cache = engine::SpriteFrameCache::shared();
    for (const SheetFile::Frame& frame : sheet->frames) {
        if (which == Which::Missing && cache.find(frame.name)) continue;
        cache.add(frame.name, new engine::SpriteFrame(texture, kiv::math::toRect(frame.frame), frame.rotated,
                                                      kiv::math::toPoint(frame.offset),
                                                      kiv::math::toSize(frame.sourceSize)));
    }
}

} // namespace

PMSpriteSheetReader& PMSpriteSheetReader::sharedInstance() {
    static PMSpriteSheetReader reader;
    return reader;
}

void PMSpriteSheetReader::loadSpriteSheet(std::string_view path) {
    PMTimeMonitor monitor("PMSpriteSheetReader::loadSpriteSheet: loading " + std::string(path));
    if (isPlist(path)) engine::SpriteFrameCache::shared().addSheet(path);
    if (isLss(path)) addFrames(path, Which::All);
}

void PMSpriteSheetReader::unloadSpriteSheet(std::string_view path, bool onlyUnused) {
    PMTimeMonitor monitor("PMSpriteSheetReader::unloadSpriteSheet: unloading " + std::string(path));
    using Cache = engine::SpriteFrameCache;
    if (isPlist(path))
        Cache::shared().removeSheet(path, onlyUnused ? Cache::Which::OnlyUnused : Cache::Which::All);
    if (isLss(path)) Cache::shared().remove(getFramesFromFile(path));
}

void PMSpriteSheetReader::reAddFramesFromFile(std::string_view path) {
    PMTimeMonitor monitor("PMSpriteSheetReader::reAddFramesFromFile " + std::string(path));
    if (isPlist(path)) engine::SpriteFrameCache::shared().addSheet(path);
    if (isLss(path)) addFrames(path, Which::Missing);
}

std::string PMSpriteSheetReader::getTextureName(std::string_view path) {
    if (!isPlist(path) && !isLss(path)) return {};
    auto sheet = SheetFile::read(path);
    return sheet ? sheet->realTextureFileName : "";
}

std::vector<std::string> PMSpriteSheetReader::getFramesFromFile(std::string_view path) {
    std::vector<std::string> names;
    if (!isPlist(path) && !isLss(path)) return names;
    if (auto sheet = SheetFile::read(path))
        for (SheetFile::Frame& frame : sheet->frames) names.push_back(std::move(frame.name));
    return names;
}

} // namespace pagemoor
