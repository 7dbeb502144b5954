#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVStream;
struct SwrContext;
struct SwsContext;

namespace desktop {

/// Reads one stream of a film or sound file, piece by piece: its pictures or its sound. Takes its time, so it
/// is for threads that draw nothing.
class Decoder {
public:
    enum Kind { Pictures, Sound };
    /// Of all sound, which is stereo, in samples of 16 bits.
    static constexpr int samplesPerSecond = 44100;

    /// A picture, or a moment of sound.
    struct Piece {
        double begin = 0; ///< seconds
        int width = 0, height = 0;
        std::vector<std::uint8_t> pixels = {}; ///< opaque RGBA, row by row from the top
        int quarterTurns = 0;                  ///< clockwise, until the picture stands upright
        std::vector<std::int16_t> samples = {};

        std::int64_t firstSample() const { return std::int64_t(begin * samplesPerSecond + 0.5); }
        std::int64_t endSample() const { return firstSample() + std::int64_t(samples.size() / 2); }
    };

    /// Throws the reason when it cannot be played. Ends its work early as soon as nobody waits for it any
    /// more; that is asked often.
    Decoder(
        const std::string& file, Kind kind, std::function<bool()> isAwaited = [] { return true; });
    ~Decoder();
    Decoder(const Decoder&) = delete;
    Decoder& operator=(const Decoder&) = delete;

    double getSeconds() const;
    /// What follows begins at or before that time.
    void seek(double seconds);
    /// What follows the end begins anew, and its time goes on.
    void repeat();
    /// The next piece, leaving out those that are over at that time. Null at the end.
    std::shared_ptr<const Piece> read(double wanted = 0);

private:
    struct Free {
        void operator()(AVFormatContext* format) const;
        void operator()(AVCodecContext* codec) const;
        void operator()(AVFrame* frame) const;
        void operator()(SwrContext* resampler) const;
        void operator()(SwsContext* scaler) const;
    };
    using Frame = std::unique_ptr<AVFrame, Free>;

    const AVStream& stream() const;
    std::int64_t measure();
    double timeOf(const AVFrame& frame) const;
    Frame decode();
    std::shared_ptr<const Piece> toPicture(const AVFrame& frame);
    std::shared_ptr<const Piece> toSound(const AVFrame* frame);
    void prepareResampler(const AVFrame& frame);

    const Kind kind;
    const std::function<bool()> isAwaited;
    std::unique_ptr<AVFormatContext, Free> format;
    std::unique_ptr<AVCodecContext, Free> codec;
    int index = 0;
    int quarterTurns = 0;
    double start = 0;    ///< the time in the file at which the film begins
    double repeated = 0; ///< the time at which it began anew
    Frame held;          ///< decoded, but it may be over before it is wanted
    bool ended = false;
    std::unique_ptr<SwsContext, Free> scaler;
    std::unique_ptr<SwrContext, Free> resampler;
    Frame resampled;              ///< the kind of sound that it was made for
    std::int64_t nextSample = -1; ///< after the last piece of sound
};

} // namespace desktop
