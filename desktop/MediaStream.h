#pragma once

#include "desktop/Decoder.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <span>
#include <thread>

namespace desktop {

/// One stream of a video or sound file: either its images or its sound. A separate thread reads the file and
/// decodes it a little ahead of the requested time. The functions can be called on any
/// thread.
///
///     MediaStream images("fox.mp4", MediaStream::Pictures);
///     auto image = images.getImage(12.5, MediaStream::Wait);
class MediaStream {
public:
    using Kind = Decoder::Kind;
    using enum Decoder::Kind;
    using MediaFrame = Decoder::MediaFrame;
    /// Whether a function waits for data that is not decoded yet, or returns without this data.
    enum WaitMode { DontWait, Wait };

    /// If `loop` is true, the sound begins again after its end, and its times continue to increase. Images
    /// cannot be looped.
    MediaStream(std::string file, Kind kind, bool loop = false);
    ~MediaStream();
    MediaStream(const MediaStream&) = delete;
    MediaStream& operator=(const MediaStream&) = delete;

    /// Returns the duration in seconds, or 0 if the file has no such stream or cannot be played. Returns no
    /// value if the duration is not known yet and `waitMode` is `DontWait`.
    std::optional<double> getDuration(WaitMode waitMode);
    /// Returns the reason why the file cannot be played, or an empty string.
    std::string getError() const;
    /// Returns false for videos that many tablets cannot play. Must be called after the duration is known.
    bool isPlayableOnTablets() const;
    /// Returns the image for a time. After the end, this is the last image. Returns null if there is no
    /// image.
    std::shared_ptr<const MediaFrame> getImage(double seconds, WaitMode waitMode);
    /// Adds sound to the samples in `stereo`. `nextSample` is the number of the first sample to add, and is
    /// increased by the number of added samples. If the following sound is not decoded yet, less sound is
    /// added. Returns false at the end of the stream.
    bool mixSound(std::int64_t& nextSample, std::span<float> stereo);

private:
    void run();
    void read(Decoder& decoder);
    bool hasEnoughFrames() const;
    void setRequestedTime(double seconds);

    const std::string file;
    const Kind kind;
    const bool loop;

    mutable std::mutex mutex;
    std::condition_variable stateChanged;
    std::optional<double> duration, seekTarget;
    std::string error;
    bool playableOnTablets = true;
    std::deque<std::shared_ptr<const MediaFrame>> decodedFrames;
    double requestedTime = 0;
    bool endReached = false;
    std::atomic<bool> closeRequested = false;
    std::thread decodingThread; ///< must be the last member, because the thread uses all others
};

/// Adds 16-bit stereo samples to the sound in `stereo`.
void mixSamples(std::span<const std::int16_t> samples, std::span<float> stereo);

} // namespace desktop
