#include "desktop/MediaStream.h"

#include <algorithm>
#include <utility>

namespace desktop {
namespace {

/// The number of images and the seconds of sound that are decoded in advance. Only a few images are kept,
/// because they need much memory. More sound is kept, so that it does not run out while the computer is busy.
constexpr std::size_t maxImages = 4;
constexpr double maxSoundSeconds = 2;
/// If the requested time is more than this number of seconds after the decoded part, the decoder jumps to the
/// requested time. Decoding everything in between would take longer.
constexpr double maxSecondsToDecode = 2;

} // namespace

void mixSamples(std::span<const std::int16_t> samples, std::span<float> stereo) {
    std::ranges::transform(samples, stereo, stereo.begin(),
                           [](float sample, float others) { return others + sample / 32768; });
}

MediaStream::MediaStream(std::string file, Kind kind, bool loop)
    : file(std::move(file)), kind(kind), loop(loop), decodingThread([this] { run(); }) {}

MediaStream::~MediaStream() {
    {
        std::lock_guard lock(mutex);
        closeRequested = true;
    }
    stateChanged.notify_all();
    decodingThread.join();
}

void MediaStream::run() {
    try {
        Decoder decoder(file, kind, [this] { return !closeRequested; });
        playableOnTablets = kind == Sound || decoder.isPlayableOnTablets();
        read(decoder);
    } catch (const std::exception& e) {
        std::lock_guard lock(mutex);
        duration = 0;
        error = e.what();
        endReached = true;
        stateChanged.notify_all();
    }
}

bool MediaStream::hasEnoughFrames() const {
    if (kind == Pictures) return decodedFrames.size() >= maxImages;
    return !decodedFrames.empty() && decodedFrames.back()->startTime > requestedTime + maxSoundSeconds;
}

void MediaStream::read(Decoder& decoder) {
    bool hasPieces = false;
    std::unique_lock lock(mutex);
    for (;;) {
        stateChanged.wait(
            lock, [&] { return closeRequested || seekTarget || (!endReached && !hasEnoughFrames()); });
        if (closeRequested) return;
        const auto target = std::exchange(seekTarget, {});
        const double wanted = requestedTime;
        lock.unlock();
        if (target) decoder.seek(*target);
        auto piece = decoder.read(wanted);
        if (!piece && loop && hasPieces) {
            decoder.startNextLoop();
            piece = decoder.read(wanted);
        }
        hasPieces = bool(piece);
        lock.lock();
        if (seekTarget) continue; // the frame belongs to the time before the jump
        if (piece)
            decodedFrames.push_back(std::move(piece));
        else
            endReached = true;
        // A video starts when its duration is known. Therefore the duration is set after the first image was
        // decoded. Otherwise the sound would start before the images.
        if (!duration) duration = decoder.getDuration();
        stateChanged.notify_all();
    }
}

std::optional<double> MediaStream::getDuration(WaitMode waitMode) {
    std::unique_lock lock(mutex);
    if (waitMode == Wait) stateChanged.wait(lock, [&] { return duration.has_value(); });
    return duration;
}

std::string MediaStream::getError() const {
    std::lock_guard lock(mutex);
    return error;
}

bool MediaStream::isPlayableOnTablets() const {
    std::lock_guard lock(mutex);
    return playableOnTablets;
}

/// Sets the requested time. If this time is far from the decoded part, the decoder jumps to it. The mutex
/// must be locked.
void MediaStream::setRequestedTime(double seconds) {
    const double read =
        decodedFrames.empty() ? requestedTime : std::max(requestedTime, decodedFrames.back()->startTime);
    if (error.empty() && (seconds < requestedTime || (seconds > read + maxSecondsToDecode && !endReached))) {
        seekTarget = seconds;
        decodedFrames.clear();
        endReached = false;
    }
    requestedTime = seconds;
}

std::shared_ptr<const MediaStream::MediaFrame> MediaStream::getImage(double seconds, WaitMode waitMode) {
    std::unique_lock lock(mutex);
    setRequestedTime(seconds);
    // The first image in `decodedFrames` is the requested image if the second one begins later than
    // `seconds`.
    auto isFound = [&] {
        while (decodedFrames.size() > 1 && decodedFrames[1]->startTime <= seconds) decodedFrames.pop_front();
        return endReached || decodedFrames.size() > 1;
    };
    if (!isFound() && waitMode == Wait) {
        stateChanged.notify_all();
        stateChanged.wait(lock, isFound);
    }
    stateChanged.notify_all();
    return decodedFrames.empty() ? nullptr : decodedFrames.front();
}

bool MediaStream::mixSound(std::int64_t& nextSample, std::span<float> stereo) {
    std::lock_guard lock(mutex);
    setRequestedTime(double(nextSample) / Decoder::samplesPerSecond);
    while (!stereo.empty()) {
        while (!decodedFrames.empty() && decodedFrames.front()->getEndSample() <= nextSample)
            decodedFrames.pop_front();
        if (decodedFrames.empty()) break;
        const MediaFrame& piece = *decodedFrames.front();
        const std::int64_t silence = piece.getFirstSample() - nextSample;
        std::size_t size = stereo.size();
        if (silence > 0) {
            size = std::min(size, std::size_t(silence) * 2);
        } else {
            auto samples = std::span(piece.samples).subspan(std::size_t(-silence) * 2);
            size = std::min(size, samples.size());
            mixSamples(samples.first(size), stereo);
        }
        stereo = stereo.subspan(size);
        nextSample += std::int64_t(size / 2);
    }
    stateChanged.notify_all();
    return !endReached || !decodedFrames.empty();
}

} // namespace desktop
