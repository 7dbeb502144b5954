#include "DTO/util/PMSpriteSheet/PMSpriteSheetReader.h"

#include "DTO/util/AssertError.h"
#include "engine/picture/SpriteSheetFile.h"
#include "engine/scene/SpriteFrameCache.h"
#include "utility/Log.h"
#include "utility/TimeMeasure.h"

namespace pagemoor {

namespace {

bool isLss(std::string_view path) { return path.ends_with(".lss"); }
bool isPlist(std::string_view path) { return path.ends_with(".plist"); }

enum class FramesToAdd { All, Missing };

void addLssSheet(std::string_view path, FramesToAdd framesToAdd) {
    auto sheet = engine::SpriteSheetFile::read(path);
    if (!sheet) return;
    if (sheet->format != engine::SpriteSheetFile::supportedFormatNumber) {
        showAssertError("PMSpriteSheetReader.cpp", "addSpriteSheets", 21,
                        "The program does not know the version of this sprite sheet: " + std::string(path));
        return;
    }
    auto& cache = engine::SpriteFrameCache::shared();
    if (framesToAdd == FramesToAdd::Missing)
        std::erase_if(sheet->frames, [&](const auto& frame) { return !cache.isMissing(frame.name); });
    cache.add(*sheet, path);
}

} // namespace

PMSpriteSheetReader& PMSpriteSheetReader::sharedInstance() {
    static PMSpriteSheetReader reader;
    return reader;
}

void PMSpriteSheetReader::loadSpriteSheet(std::string_view path) {
    PMTimeMonitor monitor("PMSpriteSheetReader::loadSpriteSheet: loading " + std::string(path));
    ++loadCounts[std::string(path)];
    if (isPlist(path))
        engine::SpriteFrameCache::shared().addSheet(path);
    else if (isLss(path))
        addLssSheet(path, FramesToAdd::All);
    else if (!path.empty())
        kiv::util::log::Log::WriteError("The sprite sheet " + std::string(path) +
                                        " is ignored, because its name does not end with \".plist\" or "
                                        "\".lss\". Export the sprite sheet as a property list (.plist)");
}

void PMSpriteSheetReader::unloadSpriteSheet(std::string_view path, bool onlyUnused) {
    PMTimeMonitor monitor("PMSpriteSheetReader::unloadSpriteSheet: unloading " + std::string(path));
    if (auto loaded = loadCounts.find(path); loaded != loadCounts.end()) {
        if (--loaded->second > 0) return;
        loadCounts.erase(loaded);
    }
    using Cache = engine::SpriteFrameCache;
    if (isPlist(path))
        Cache::shared().removeSheet(path, onlyUnused ? Cache::FramesToRemove::OnlyUnused
                                                     : Cache::FramesToRemove::All);
    if (isLss(path)) Cache::shared().removeSheet(path);
}

void PMSpriteSheetReader::reAddFramesFromFile(std::string_view path) {
    PMTimeMonitor monitor("PMSpriteSheetReader::reAddFramesFromFile " + std::string(path));
    if (isPlist(path)) engine::SpriteFrameCache::shared().addSheet(path);
    if (isLss(path)) addLssSheet(path, FramesToAdd::Missing);
}

std::string PMSpriteSheetReader::getTextureName(std::string_view path) {
    if (!isPlist(path) && !isLss(path)) return {};
    auto sheet = engine::SpriteSheetFile::read(path);
    return sheet ? sheet->realTextureFileName : "";
}

std::vector<std::string> PMSpriteSheetReader::getFramesFromFile(std::string_view path) {
    std::vector<std::string> names;
    if (!isPlist(path) && !isLss(path)) return names;
    if (auto sheet = engine::SpriteSheetFile::read(path))
        for (engine::SpriteSheetFile::Frame& frame : sheet->frames) names.push_back(std::move(frame.name));
    return names;
}

} // namespace pagemoor
