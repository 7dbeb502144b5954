#include "engine/picture/PicturesAhead.h"

#include "engine/picture/Image.h"
#include "engine/picture/Premultiply.h"
#include "utility/Files.h"

#include <algorithm>

namespace engine {

namespace {

std::filesystem::file_time_type changeOf(const std::string& path) {
    std::error_code missing;
    return std::filesystem::last_write_time(path, missing);
}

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

void PicturesAhead::want(std::vector<std::string> paths) {
    {
        std::lock_guard lock(mutex);
        wanted = std::move(paths);
        next = 0;
        dropUnwanted();
        if (!wanted.empty() && !worker.joinable()) worker = std::thread([this] { work(); });
    }
    news.notify_all();
}

void PicturesAhead::dropUnwanted() {
    std::erase_if(waiting, [&](const auto& entry) {
        if (std::ranges::find(wanted, entry.first) != wanted.end()) return false;
        bytes -= entry.second.bytes;
        return true;
    });
}

void PicturesAhead::upload(const std::string& path, Waiting& waiting) {
    if (waiting.picture.pixels.empty()) return;
    waiting.texture = Texture::fromPicture(waiting.picture, path);
    waiting.picture = {};
}

bool PicturesAhead::upload() {
    std::lock_guard lock(mutex);
    for (auto& [path, picture] : waiting) {
        if (picture.picture.pixels.empty()) continue;
        upload(path, picture);
        return true;
    }
    return next < wanted.size() || !atWork.empty();
}

Ptr<Texture> PicturesAhead::take(const std::string& path) {
    std::unique_lock lock(mutex);
    news.wait(lock, [&] { return path.empty() || atWork != path; });
    // Whoever asks reads the file himself, so it need not be read here any more.
    for (std::size_t i = next; i < wanted.size(); ++i)
        if (wanted[i] == path) wanted[i].clear();
    auto found = waiting.extract(path);
    if (found.empty()) return nullptr;
    bytes -= found.mapped().bytes;
    if (found.mapped().changed != changeOf(path)) return nullptr;
    upload(path, found.mapped());
    return found.mapped().texture;
}

std::size_t PicturesAhead::getBytes() const {
    std::lock_guard lock(mutex);
    return bytes;
}

void PicturesAhead::work() {
    std::unique_lock lock(mutex);
    while (true) {
        news.wait(lock, [&] { return ending || next < wanted.size(); });
        if (ending) return;
        atWork = wanted[next++];
        if (atWork.empty() || waiting.contains(atWork)) {
            atWork.clear();
        } else {
            const std::string path = atWork;
            lock.unlock();
            Waiting done;
            done.changed = changeOf(path);
            if (auto file = kiv::util::readFile(path))
                done.picture = PictureFile::decode(*file, Image::maxSide, Image::maxPixels);
            premultiply(done.picture.pixels);
            lock.lock();
            atWork.clear();
            done.bytes = done.picture.pixels.size();
            const bool isWanted = done.bytes > 0 && std::ranges::find(wanted, path) != wanted.end();
            if (isWanted && bytes + done.bytes > mostBytes) {
                next = wanted.size();
            } else if (isWanted) {
                bytes += done.bytes;
                waiting.emplace(path, std::move(done));
            }
        }
        news.notify_all();
    }
}

} // namespace engine
