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
/// decodes it a little ahead of the requested time. All functions must be called on the same thread, but this
/// can be any thread.
///
///     MediaStream images("fox.mp4", MediaStream::Pictures);
///     auto image = images.getImage(12.5, MediaStream::Wait);
class Reel {
public:
    using Kind = Decoder::Kind;
    using enum Decoder::Kind;
    using Piece = Decoder::Piece;
    /// Whether a function waits for data that is not decoded yet, or returns without this data.
    enum Patience { Hurry, Wait };

    /// With `loop`, the stream begins again after its end. The times of images and sound continue to
    /// increase.
    Reel(std::string file, Kind kind, bool loop = false);
    ~Reel();
    Reel(const Reel&) = delete;
    Reel& operator=(const Reel&) = delete;

    /// Returns the duration in seconds. It is 0 if the file has no such stream or cannot be played. If it is
    /// not known yet and the function does not wait, the result is empty.
    std::optional<double> getSeconds(Patience patience);
    /// Returns the reason why the file cannot be played, or an empty string.
    std::string getProblem() const;
    /// Returns the image for a time. After the end, this is the last image. Returns null if there is no
    /// image.
    std::shared_ptr<const Piece> at(double seconds, Patience patience);
    /// Adds sound to `stereo`, beginning with the sample `next`, and increases `next`. Stops early if the
    /// following samples are not decoded yet. Returns false at the end of the stream.
    bool sound(std::int64_t& next, std::span<float> stereo, float gain);

private:
    void run();
    void read(Decoder& decoder);
    bool isFull() const;
    void ask(double seconds);

    const std::string file;
    const Kind kind;
    const bool loop;

    mutable std::mutex mutex;
    std::condition_variable changed;
    std::optional<double> length, jump;
    std::string problem;
    std::deque<std::shared_ptr<const Piece>> ready;
    double asked = 0;
    bool ended = false;
    std::atomic<bool> closing = false;
    std::thread reader; ///< must be the last member, because the thread uses all others
};

/// Adds 16-bit stereo samples to the sound in `stereo`. `gain` is the volume from 0 to 1.
void addSound(std::span<const std::int16_t> samples, std::span<float> stereo, float gain);

} // namespace desktop
