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

/// One stream of a film: its pictures or its sound. A thread of its own reads the file and decodes a little
/// ahead of what is asked for. Any thread may ask, but only one.
///
///     Reel pictures("fox.mp4", Reel::Pictures);
///     auto picture = pictures.at(12.5, Reel::Wait);
class Reel {
public:
    using Kind = Decoder::Kind;
    using enum Decoder::Kind;
    using Piece = Decoder::Piece;
    /// Whether to wait for what is not decoded yet, or to go on without it.
    enum Patience { Hurry, Wait };

    /// One that loops begins anew after its end, and its time goes on.
    Reel(std::string file, Kind kind, bool loop = false);
    ~Reel();
    Reel(const Reel&) = delete;
    Reel& operator=(const Reel&) = delete;

    /// The length of the film. 0 when it has no such stream or cannot be played, nothing while it is unknown.
    std::optional<double> getSeconds(Patience patience);
    /// Why it cannot be played; empty when it can.
    std::string getProblem() const;
    /// The picture to be seen at that time: after the end the last one. Null when there is nothing.
    std::shared_ptr<const Piece> at(double seconds, Patience patience);
    /// Adds its sound from the sample `next` on, which moves on with it, but not past what is not decoded
    /// yet. False when it is over.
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
    std::thread reader; ///< the last member: it uses all others
};

/// Adds stereo samples of 16 bits to what others sound.
void addSound(std::span<const std::int16_t> samples, std::span<float> stereo, float gain);

} // namespace desktop
