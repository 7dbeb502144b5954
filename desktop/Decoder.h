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

/// Decodes one stream of a video or sound file: either its images or its sound. Decoding takes long, so it
/// should not be done on the drawing thread.
class Decoder {
public:
    enum Kind { Pictures, Sound };
    /// The sample rate of all decoded sound, which is always stereo with 16-bit samples.
    static constexpr int samplesPerSecond = 44100;

    /// An image of a video, or a short section of sound.
    struct MediaFrame {
        double startTime = 0; ///< the start time in seconds
        int width = 0, height = 0;
        /// The opaque RGBA values of all pixels, row by row from the top.
        std::vector<std::uint8_t> pixels = {};
        int quarterTurns = 0; ///< the number of clockwise rotations by 90 degrees that make the image upright
        std::vector<std::int16_t> samples = {};

        std::int64_t getFirstSample() const { return std::int64_t(startTime * samplesPerSecond + 0.5); }
        std::int64_t getEndSample() const { return getFirstSample() + std::int64_t(samples.size() / 2); }
    };

    /// Opens a file. Throws an exception with the reason if the file cannot be played. The decoder calls
    /// `shouldContinue` frequently, and stops its work when the result is false.
    Decoder(
        const std::string& file, Kind kind, std::function<bool()> shouldContinue = [] { return true; });
    ~Decoder();
    Decoder(const Decoder&) = delete;
    Decoder& operator=(const Decoder&) = delete;

    double getDuration() const;
    /// Returns false for video formats that many tablets cannot play, although every computer can.
    bool isPlayableOnTablets() const;
    /// Jumps to another time. The next result of `read` begins at this time or earlier, if possible.
    void seek(double seconds);
    /// Repeats a sound file after its end was reached. The times do not start at 0 again, but continue to
    /// increase.
    void startNextLoop();
    /// Returns the next image or section of sound. Everything that ends before the time `fromTime` is
    /// skipped. Returns null at the end of the file.
    std::shared_ptr<const MediaFrame> read(double fromTime = 0);

private:
    struct Deleter {
        void operator()(AVFormatContext* format) const;
        void operator()(AVCodecContext* codec) const;
        void operator()(AVFrame* frame) const;
        void operator()(SwrContext* resampler) const;
        void operator()(SwsContext* scaler) const;
    };
    using Frame = std::unique_ptr<AVFrame, Deleter>;

    const AVStream& getStream() const;
    std::int64_t measureDuration();
    double getTime(const AVFrame& frame) const;
    Frame decodeFrame();
    std::shared_ptr<const MediaFrame> convertToImage(const AVFrame& frame);
    std::shared_ptr<const MediaFrame> convertToSound(const AVFrame* frame);
    void prepareResampler(const AVFrame& frame);

    const Kind kind;
    const std::function<bool()> shouldContinue;
    std::unique_ptr<AVFormatContext, Deleter> format;
    std::unique_ptr<AVCodecContext, Deleter> codec;
    int streamIndex = 0;
    int quarterTurns = 0;
    double firstTimestamp = 0;   ///< the timestamp in the file at which the playback begins
    double loopStartSeconds = 0; ///< the playback time at which the current loop began
    Frame nextFrame;             ///< the next decoded frame, which may still be skipped
    bool endReached = false;
    std::unique_ptr<SwsContext, Deleter> scaler;
    std::unique_ptr<SwrContext, Deleter> resampler;
    Frame resamplerInputFormat;   ///< the input format for which the resampler was created
    std::int64_t nextSample = -1; ///< the number of the sample that follows the last section of sound
};

} // namespace desktop
