#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace desktop {

/// One stream of a film: its pictures or its sound. A thread of its own reads the file and decodes a little
/// ahead of what is asked for. Any thread may ask, but only one.
///
///     Reel pictures("fox.mp4", Reel::Pictures);
///     auto picture = pictures.at(12.5, Reel::Wait);
class Reel {
public:
    enum Kind { Pictures, Sound };
    /// Whether to wait for what is not decoded yet, or to go on without it.
    enum Patience { Hurry, Wait };
    /// Of all sound, which is stereo, in samples of 16 bits.
    static constexpr int samplesPerSecond = 44100;

    /// A picture, or a moment of sound.
    struct Piece {
        double begin = 0; ///< seconds
        int width = 0, height = 0;
        std::vector<std::uint8_t> pixels = {}; ///< opaque RGBA, row by row from the top
        int quarterTurns = 0;                  ///< clockwise, until the picture stands upright
        std::vector<std::int16_t> samples = {};
    };

    Reel(std::string file, Kind kind);
    ~Reel();
    Reel(const Reel&) = delete;
    Reel& operator=(const Reel&) = delete;

    /// The length of the film. 0 when it has no such stream or cannot be played, nothing while it is unknown.
    std::optional<double> getSeconds(Patience patience);
    /// Why it cannot be played; empty when it can.
    std::string getProblem() const;
    /// What is to be seen or heard at that time: after the end the last piece. Null when there is nothing.
    std::shared_ptr<const Piece> at(double seconds, Patience patience);

private:
    class Stream;
    void run();
    void read(Stream& stream);

    const std::string file;
    const Kind kind;

    mutable std::mutex mutex;
    std::condition_variable changed;
    std::optional<double> length, jump;
    std::string problem;
    std::deque<std::shared_ptr<const Piece>> ready;
    double asked = 0;
    bool ended = false, closing = false;
    std::thread reader; ///< the last member: it uses all others
};

} // namespace desktop
