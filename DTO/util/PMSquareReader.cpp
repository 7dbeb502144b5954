#include "DTO/util/PMSquareReader.h"

#include "DTO/util/BookFolder.h"
#include "engine/scene/SpriteFrameCache.h"
#include "engine/system/Files.h"
#include "utility/FixedRecord.h"
#include "utility/Log.h"

#include <algorithm>
#include <limits>

namespace pagemoor {

using kiv::util::FixedRecord;
using kiv::util::log::Log;

constexpr std::size_t recordSize = 156;

/// Returns the name under which a preloaded image is stored in the frame cache. The name begins with
/// "square:", because the image could otherwise replace another image with the same file name.
static std::string cacheName(const std::string& folder, const std::string& name) {
    return "square:" + folder + name;
}

PMSquareReader& PMSquareReader::sharedInstance() {
    static PMSquareReader reader;
    return reader;
}

void PMSquareReader::clearInstance() { sharedInstance() = {}; }

void PMSquareReader::loadFile(const std::string& path, float scale) {
    if (path.empty()) {
        Log::WriteInfo("File parameter is empty.");
        return;
    }
    auto [file, isNew] = files.try_emplace(path);
    current = &file->second;
    if (!isNew) return;
    std::string bytes = engine::files::read(path).value_or("");
    if (bytes.empty() || bytes.size() % recordSize) Log::WriteError("Square file missing or cut: " + path);
    for (const FixedRecord& r : FixedRecord::split(bytes, recordSize)) {
        TSquare square{r.text(0),   r.real(128) * scale, r.real(132) * scale, r.real(136),
                       r.real(140), r.integer(144),      r.integer(148),      r.integer(152)};
        file->second[square.squareIndex][square.frameIndex] = square;
    }
}

int PMSquareReader::getNumberOfSquaresPerFrame() const { return current ? int(current->size()) : 0; }

int PMSquareReader::getMaxNumberOfFrames() const {
    if (!current || current->empty()) return 0;
    std::int64_t frames = 0;
    for (const auto& [frame, square] : current->begin()->second)
        frames += std::max(square.durationInFrames, 0);
    return int(std::min<std::int64_t>(frames, std::numeric_limits<int>::max()));
}

const PMSquareReader::FrameMap* PMSquareReader::getFrameMap(int square) const {
    if (current) {
        auto found = current->find(square);
        if (found != current->end()) return &found->second;
    }
    Log::WriteInfo("Invalid indexes for square (" + std::to_string(square) + ")");
    return nullptr;
}

std::string PMSquareReader::getSquareName(int square) const {
    const FrameMap* frames = getFrameMap(square);
    return frames && frames->contains(0) ? frames->at(0).name : "";
}

kiv::math::Point PMSquareReader::getSquarePosition(int square) const {
    const FrameMap* frames = getFrameMap(square);
    if (!frames || !frames->contains(0)) return {-1, -1};
    return {frames->at(0).x, frames->at(0).y};
}

std::vector<const TSquare*> PMSquareReader::getFrameSequence(int square) const {
    std::vector<const TSquare*> shown;
    const FrameMap* frames = getFrameMap(square);
    if (!frames) return shown;
    int end = getMaxNumberOfFrames();
    for (auto frame = frames->lower_bound(0); frame != frames->end() && frame->first < end;) {
        const TSquare& s = frame->second;
        if (s.durationInFrames < 1) break;
        shown.push_back(&s);
        if (s.durationInFrames >= end - s.frameIndex) break;
        frame = frames->lower_bound(s.frameIndex + s.durationInFrames);
    }
    return shown;
}

void PMSquareReader::preloadAnimationFrames(const std::string& folder) const {
    for (int square = 0; square < getNumberOfSquaresPerFrame(); ++square)
        for (const TSquare* s : getFrameSequence(square))
            engine::SpriteFrameCache::shared().add(
                cacheName(folder, s->name), engine::SpriteFrame::fromFile(resolveBookPath(folder + s->name),
                                                                          {0, 0, s->width, s->height}));
}

kiv::util::Ptr<engine::SpriteFrame> PMSquareReader::findFrame(const std::vector<std::string>& folders,
                                                              const std::string& name) {
    const auto& cache = engine::SpriteFrameCache::shared();
    for (const auto& folder : folders)
        if (auto preloaded = cache.find(cacheName(folder, name))) return preloaded;
    return cache.find(name);
}

std::vector<std::vector<engine::Animation::Frame>>
PMSquareReader::loadFrames(const std::string& folder) const {
    std::vector<std::vector<engine::Animation::Frame>> squares;
    for (int square = 0; square < getNumberOfSquaresPerFrame(); ++square) {
        squares.emplace_back();
        for (const TSquare* s : getFrameSequence(square))
            if (auto picture = findFrame({folder}, s->name))
                squares.back().push_back({picture, float(s->durationInFrames)});
    }
    return squares;
}

} // namespace pagemoor
