#include "desktop/Reel.h"

#include <algorithm>
#include <utility>

namespace desktop {
namespace {

/// The number of images and the seconds of sound that are decoded ahead. Images need much memory. Sound must
/// not run out while the computer is busy.
constexpr std::size_t mostPictures = 4;
constexpr double mostSound = 2;
/// If the requested time is more than this number of seconds ahead, the decoder jumps there. Decoding
/// everything in between would take longer.
constexpr double shortWay = 2;

} // namespace

void addSound(std::span<const std::int16_t> samples, std::span<float> stereo, float gain) {
    std::ranges::transform(samples, stereo, stereo.begin(),
                           [&](float sample, float others) { return others + sample * gain / 32768; });
}

Reel::Reel(std::string file, Kind kind, bool loop)
    : file(std::move(file)), kind(kind), loop(loop), reader([this] { run(); }) {}

Reel::~Reel() {
    {
        std::lock_guard lock(mutex);
        closing = true;
    }
    changed.notify_all();
    reader.join();
}

void Reel::run() {
    try {
        Decoder decoder(file, kind, [this] { return !closing; });
        {
            std::lock_guard lock(mutex);
            length = decoder.getSeconds();
        }
        changed.notify_all();
        read(decoder);
    } catch (const std::exception& e) {
        std::lock_guard lock(mutex);
        length = 0;
        problem = e.what();
        ended = true;
        changed.notify_all();
    }
}

bool Reel::isFull() const {
    if (kind == Pictures) return ready.size() >= mostPictures;
    return !ready.empty() && ready.back()->begin > asked + mostSound;
}

void Reel::read(Decoder& decoder) {
    bool hasPieces = false;
    std::unique_lock lock(mutex);
    for (;;) {
        changed.wait(lock, [&] { return closing || jump || (!ended && !isFull()); });
        if (closing) return;
        const auto target = std::exchange(jump, {});
        const double wanted = asked;
        lock.unlock();
        if (target) decoder.seek(*target);
        auto piece = decoder.read(wanted);
        if (!piece && loop && hasPieces) {
            decoder.repeat();
            piece = decoder.read(wanted);
        }
        hasPieces = bool(piece);
        lock.lock();
        if (jump) continue; // the frame belongs to the time before the jump
        if (piece)
            ready.push_back(std::move(piece));
        else
            ended = true;
        changed.notify_all();
    }
}

std::optional<double> Reel::getSeconds(Patience patience) {
    std::unique_lock lock(mutex);
    if (patience == Wait) changed.wait(lock, [&] { return length.has_value(); });
    return length;
}

std::string Reel::getProblem() const {
    std::lock_guard lock(mutex);
    return problem;
}

/// Sets the requested time. If this time is far from the decoded part, the decoder jumps to it. The mutex
/// must be locked.
void Reel::ask(double seconds) {
    const double read = ready.empty() ? asked : std::max(asked, ready.back()->begin);
    if (problem.empty() && (seconds < asked || (seconds > read + shortWay && !ended))) {
        jump = seconds;
        ready.clear();
        ended = false;
    }
    asked = seconds;
}

std::shared_ptr<const Reel::Piece> Reel::at(double seconds, Patience patience) {
    std::unique_lock lock(mutex);
    ask(seconds);
    // The first image is the right one if the next image begins later than `seconds`.
    auto isFound = [&] {
        while (ready.size() > 1 && ready[1]->begin <= seconds) ready.pop_front();
        return ended || ready.size() > 1;
    };
    if (!isFound() && patience == Wait) {
        changed.notify_all();
        changed.wait(lock, isFound);
    }
    changed.notify_all();
    return ready.empty() ? nullptr : ready.front();
}

bool Reel::sound(std::int64_t& next, std::span<float> stereo, float gain) {
    std::lock_guard lock(mutex);
    ask(double(next) / Decoder::samplesPerSecond);
    while (!stereo.empty()) {
        while (!ready.empty() && ready.front()->endSample() <= next) ready.pop_front();
        if (ready.empty()) break;
        const Piece& piece = *ready.front();
        const std::int64_t silence = piece.firstSample() - next;
        std::size_t size = stereo.size();
        if (silence > 0) {
            size = std::min(size, std::size_t(silence) * 2);
        } else {
            auto samples = std::span(piece.samples).subspan(std::size_t(-silence) * 2);
            size = std::min(size, samples.size());
            addSound(samples.first(size), stereo, gain);
        }
        stereo = stereo.subspan(size);
        next += std::int64_t(size / 2);
    }
    changed.notify_all();
    return !ended || !ready.empty();
}

} // namespace desktop
