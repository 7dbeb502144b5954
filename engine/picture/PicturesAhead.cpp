#include "engine/picture/PicturesAhead.h"

#include "engine/picture/Card.h"
#include "engine/picture/PictureFile.h"
#include "utility/Files.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <set>

namespace engine {

namespace {

/// The number of bytes that are uploaded to the graphics card in each frame. Larger values could delay frames
/// on slow devices.
constexpr std::size_t bytesPerFrame = 1 << 20;

} // namespace

PicturesAhead& PicturesAhead::shared() {
    static PicturesAhead pictures;
    return pictures;
}

PicturesAhead::~PicturesAhead() {
    {
        std::lock_guard lock(mutex);
        ending = true;
    }
    news.notify_all();
    if (worker.joinable()) worker.join();
}

PicturesAhead::Waiting PicturesAhead::Waiting::read(const std::string& path) try {
    Waiting read;
    read.changed = kiv::util::lastChange(path);
    const auto file = kiv::util::readFile(path);
    if (!file) return read;
    auto picture = PictureFile::decode(*file, Image::maxSide, Image::maxPixels);
    read.bytes = picture.pixels.size();
    if (read.bytes > 0)
        read.picture = {std::move(picture.pixels),
                        picture.width,
                        picture.height,
                        {float(picture.fullWidth), float(picture.fullHeight)}};
    return read;
} catch (const std::bad_alloc&) {
    return {}; // not enough memory to load it in advance
}

void PicturesAhead::want(std::vector<std::string> paths) {
    {
        std::lock_guard lock(mutex);
        std::set<std::string_view> known;
        wanted.clear();
        for (const std::string& path : paths)
            if (known.insert(path).second) wanted.push_back(path);
        next = 0;
        std::vector<std::string> unwanted;
        for (const auto& [path, _] : waiting)
            if (!known.contains(path)) unwanted.push_back(path);
        for (const std::string& path : unwanted) remove(path);
        if (!wanted.empty() && !worker.joinable()) worker = std::thread([this] { work(); });
    }
    news.notify_all();
}

void PicturesAhead::wantFirst(std::vector<std::string> paths) {
    if (paths.empty()) return;
    {
        std::lock_guard lock(mutex);
        paths.insert(paths.end(), wanted.begin(), wanted.end());
    }
    want(std::move(paths));
}

bool PicturesAhead::upload() {
    std::lock_guard lock(mutex);
    makeRoom();
    std::size_t brought = 0;
    for (const std::string& path : wanted) {
        const auto found = waiting.find(path);
        if (found != waiting.end()) brought += found->second.picture.bring(bytesPerFrame - brought);
        if (brought >= bytesPerFrame) return true;
    }
    return next < wanted.size() || !atWork.empty();
}

bool PicturesAhead::isReading() const {
    std::lock_guard lock(mutex);
    return next < wanted.size() || !atWork.empty();
}

Ptr<Texture> PicturesAhead::take(const std::string& path) {
    std::unique_lock lock(mutex);
    news.wait(lock, [&] { return path.empty() || atWork != path; });
    // If the image is not ready, the caller reads the file. Therefore it is removed from the list in any
    // case.
    std::ranges::replace(wanted, path, std::string());
    const auto found = waiting.find(path);
    if (found == waiting.end()) return nullptr;
    CardPicture& picture = found->second.picture;
    const bool isUseful = found->second.changed == kiv::util::lastChange(path) &&
                          card::fits(picture.getWidth(), picture.getHeight());
    auto texture = isUseful ? Texture::fromPicture(std::exchange(picture, {}), path) : nullptr;
    remove(path);
    return texture;
}

void PicturesAhead::contextChanged() {
    std::lock_guard lock(mutex);
    std::erase_if(waiting, [&](const auto& entry) {
        if (!entry.second.picture.getName()) return false;
        bytes -= entry.second.bytes;
        return true;
    });
    next = 0;
    news.notify_all();
}

std::size_t PicturesAhead::getBytes() const {
    std::lock_guard lock(mutex);
    return bytes;
}

void PicturesAhead::work() {
    std::unique_lock lock(mutex);
    while (true) {
        news.wait(lock, [&] { return ending || (next < wanted.size() && bytes <= mostBytes); });
        if (ending) return;
        const std::string path = wanted[next++];
        if (path.empty() || waiting.contains(path)) continue;
        atWork = path;
        lock.unlock();
        Waiting done = Waiting::read(path);
        lock.lock();
        atWork.clear();
        if (done.bytes > 0 && std::ranges::find(wanted, path) != wanted.end()) {
            bytes += done.bytes;
            waiting.emplace(path, std::move(done));
        }
        news.notify_all();
    }
}

void PicturesAhead::makeRoom() {
    for (auto path = wanted.rbegin(); bytes > mostBytes && path != wanted.rend(); ++path) {
        if (!waiting.contains(*path)) continue;
        // If the image that was read last does not fit, there is no memory for the remaining images either.
        if (next > 0 && *path == wanted[next - 1]) next = wanted.size();
        remove(*path);
    }
    news.notify_all();
}

void PicturesAhead::remove(const std::string& path) {
    const auto gone = waiting.extract(path);
    const unsigned name = gone.mapped().picture.getName();
    glDeleteTextures(1, &name);
    bytes -= gone.mapped().bytes;
}

} // namespace engine
