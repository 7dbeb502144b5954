#include "engine/picture/PicturesAhead.h"

#include "engine/picture/Card.h"
#include "engine/picture/Image.h"
#include "engine/picture/Premultiply.h"
#include "utility/Files.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <optional>
#include <set>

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

PicturesAhead::Waiting PicturesAhead::Waiting::read(const std::string& path) {
    Waiting read;
    read.changed = changeOf(path);
    if (auto file = kiv::util::readFile(path))
        read.picture = PictureFile::decode(*file, Image::maxSide, Image::maxPixels);
    premultiply(read.picture.pixels);
    read.bytes = read.picture.pixels.size();
    return read;
}

void PicturesAhead::Waiting::remove() const {
    if (picture.onCard) card::dropTexture(picture.onCard, picture.width, picture.height);
}

void PicturesAhead::want(std::vector<std::string> paths) {
    {
        std::lock_guard lock(mutex);
        std::set<std::string_view> known;
        wanted.clear();
        for (const std::string& path : paths)
            if (known.insert(path).second) wanted.push_back(path);
        next = 0;
        std::erase_if(waiting, [&](const auto& entry) {
            if (std::ranges::find(wanted, entry.first) != wanted.end()) return false;
            bytes -= entry.second.bytes;
            entry.second.remove();
            return true;
        });
        if (!wanted.empty() && !worker.joinable()) worker = std::thread([this] { work(); });
    }
    news.notify_all();
}

bool PicturesAhead::upload() {
    std::lock_guard lock(mutex);
    glDeleteTextures(int(removed.size()), removed.data());
    removed.clear();
    for (auto& [path, decoded] : waiting) {
        if (decoded.picture.pixels.empty()) continue;
        decoded.picture.bringToCard(false);
        return true;
    }
    return next < wanted.size() || !atWork.empty();
}

Ptr<Texture> PicturesAhead::take(const std::string& path) {
    std::unique_lock lock(mutex);
    news.wait(lock, [&] { return path.empty() || atWork != path; });
    // Whoever asks reads the file himself, so it need not be read here any more.
    std::ranges::replace(wanted, path, std::string());
    auto found = waiting.extract(path);
    if (found.empty()) return nullptr;
    Waiting& decoded = found.mapped();
    bytes -= decoded.bytes;
    if (decoded.changed != changeOf(path)) {
        decoded.remove();
        return nullptr;
    }
    decoded.picture.bringToCard(false);
    return Texture::fromPicture(decoded.picture, path);
}

void PicturesAhead::contextChanged() {
    std::unique_lock lock(mutex);
    home = SideContext::here();
    ++homes;
    removed.clear();
    std::erase_if(waiting, [&](const auto& entry) {
        if (!entry.second.picture.onCard) return false;
        bytes -= entry.second.bytes;
        return true;
    });
    next = 0;
    news.notify_all();
    // The old one is only gone when both threads have left it.
    if (worker.joinable()) news.wait(lock, [&] { return entered == homes; });
}

std::size_t PicturesAhead::getBytes() const {
    std::lock_guard lock(mutex);
    return bytes;
}

void PicturesAhead::work() {
    std::optional<SideContext> card;
    std::unique_lock lock(mutex);
    while (true) {
        news.wait(lock, [&] { return ending || entered != homes || next < wanted.size(); });
        if (ending) return;
        if (entered != homes) {
            card.emplace(home);
            entered = homes;
        } else if (const std::string path = wanted[next++]; !path.empty() && !waiting.contains(path)) {
            atWork = path;
            lock.unlock();
            Waiting done = Waiting::read(path);
            if (card->isThere()) {
                done.picture.bringToCard(true);
                card->finish();
            }
            lock.lock();
            atWork.clear();
            const bool isWanted = done.bytes > 0 && std::ranges::find(wanted, path) != wanted.end();
            if (entered != homes) {
                // It went with its context, and comes again.
            } else if (!isWanted) {
                done.remove();
            } else {
                bytes += done.bytes;
                waiting.emplace(path, std::move(done));
                makeRoom();
                if (!waiting.contains(path)) next = wanted.size(); // so there is none for the rest either
            }
        }
        news.notify_all();
    }
}

void PicturesAhead::makeRoom() {
    for (auto path = wanted.rbegin(); bytes > mostBytes && path != wanted.rend(); ++path) {
        const auto least = waiting.extract(*path);
        if (least.empty()) continue;
        bytes -= least.mapped().bytes;
        if (least.mapped().picture.onCard) removed.push_back(least.mapped().picture.onCard);
    }
}

} // namespace engine
