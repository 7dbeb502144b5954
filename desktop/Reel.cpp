#include "desktop/Reel.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/display.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

namespace desktop {
namespace {

/// Pictures are large; sound must outlast a busy moment.
constexpr std::size_t mostPictures = 4, mostSounds = 24;
/// Further ahead it is quicker to begin at another place of the file than to decode on.
constexpr double shortWay = 2;
/// Larger pictures cost much and show no more.
constexpr int largestSide = 1920;

template <auto free>
struct Free {
    template <class T>
    void operator()(T* object) const {
        free(&object);
    }
};
using Format = std::unique_ptr<AVFormatContext, Free<&avformat_close_input>>;
using Codec = std::unique_ptr<AVCodecContext, Free<&avcodec_free_context>>;
using Frame = std::unique_ptr<AVFrame, Free<&av_frame_free>>;
using Packet = std::unique_ptr<AVPacket, Free<&av_packet_free>>;
using Resampler = std::unique_ptr<SwrContext, Free<&swr_free>>;
struct FreeScaler {
    void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};

/// Answers what FFmpeg does, or throws its words for what went wrong.
int check(int result) {
    if (result >= 0) return result;
    char words[AV_ERROR_MAX_STRING_SIZE];
    throw std::runtime_error(av_make_error_string(words, sizeof words, result));
}

} // namespace

/// The decoder, as the thread of a reel uses it.
class Reel::Stream {
public:
    Stream(const std::string& file, Kind kind) {
        av_log_set_level(AV_LOG_QUIET); // what matters is thrown
        AVFormatContext* opened = nullptr;
        check(avformat_open_input(&opened, file.c_str(), nullptr, nullptr));
        format.reset(opened);
        check(avformat_find_stream_info(opened, nullptr));
        const AVCodec* decoder = nullptr;
        index = av_find_best_stream(opened, kind == Sound ? AVMEDIA_TYPE_AUDIO : AVMEDIA_TYPE_VIDEO, -1, -1,
                                    &decoder, 0);
        if (index == AVERROR_STREAM_NOT_FOUND)
            throw std::runtime_error(kind == Sound ? "there is no sound in it"
                                                   : "there are no pictures in it");
        check(index);
        for (unsigned i = 0; i < opened->nb_streams; ++i)
            if (int(i) != index) opened->streams[i]->discard = AVDISCARD_ALL;
        codec.reset(avcodec_alloc_context3(decoder));
        check(avcodec_parameters_to_context(codec.get(), stream().codecpar));
        codec->thread_count = 2;
        check(avcodec_open2(codec.get(), decoder, nullptr));
        start = opened->start_time == AV_NOPTS_VALUE ? 0 : double(opened->start_time) / AV_TIME_BASE;
        if (auto* matrix = av_stream_get_side_data(&stream(), AV_PKT_DATA_DISPLAYMATRIX, nullptr)) {
            const double left = av_display_rotation_get(reinterpret_cast<const std::int32_t*>(matrix));
            quarterTurns = std::isnan(left) ? 0 : int(std::lround(4 - left / 90)) % 4;
        }
        if (opened->duration <= 0) throw std::runtime_error("its length is unknown");
    }

    double getSeconds() const { return double(format->duration) / AV_TIME_BASE; }

    /// What follows begins at or before that time.
    void seek(double seconds) {
        auto target = std::int64_t((seconds + start) / av_q2d(stream().time_base));
        // The first picture may come a little later than the film.
        if (avformat_seek_file(format.get(), index, INT64_MIN, target, target, 0) < 0)
            avformat_seek_file(format.get(), index, INT64_MIN, target, INT64_MAX, 0);
        avcodec_flush_buffers(codec.get());
        held = nullptr;
        ended = false;
        heardUntil = -1;
    }

    /// The next piece, leaving out those that are over at that time. Null at the end.
    std::shared_ptr<const Piece> read(double wanted) {
        if (!held) held = decode();
        if (!held) return nullptr;
        Frame next = decode();
        while (next && timeOf(*next) <= wanted) {
            held = std::move(next);
            next = decode();
        }
        Frame frame = std::exchange(held, std::move(next));
        return frame->width > 0 ? toPicture(*frame) : toSound(*frame);
    }

private:
    const AVStream& stream() const { return *format->streams[index]; }

    double timeOf(const AVFrame& frame) const {
        std::int64_t time = frame.best_effort_timestamp;
        return time == AV_NOPTS_VALUE ? 0 : double(time) * av_q2d(stream().time_base) - start;
    }

    /// Null at the end. What is damaged is left out.
    Frame decode() {
        Frame frame(av_frame_alloc());
        for (;;) {
            if (avcodec_receive_frame(codec.get(), frame.get()) >= 0) return frame;
            if (ended) return nullptr;
            Packet packet(av_packet_alloc());
            ended = av_read_frame(format.get(), packet.get()) < 0;
            if (ended)
                avcodec_send_packet(codec.get(), nullptr);
            else if (packet->stream_index == index)
                avcodec_send_packet(codec.get(), packet.get());
        }
    }

    std::shared_ptr<const Piece> toPicture(const AVFrame& frame) {
        auto piece = std::make_shared<Piece>();
        // Some films have pixels that are no squares.
        AVRational shape = frame.sample_aspect_ratio;
        double width = frame.width * (shape.num > 0 && shape.den > 0 ? av_q2d(shape) : 1),
               height = frame.height;
        double scale = std::min(1.0, largestSide / std::max(width, height));
        piece->begin = timeOf(frame);
        piece->quarterTurns = quarterTurns;
        piece->width = std::max(1, int(std::lround(width * scale)));
        piece->height = std::max(1, int(std::lround(height * scale)));
        piece->pixels.resize(std::size_t(piece->width) * std::size_t(piece->height) * 4);
        // The same pixels on every processor.
        constexpr int exact = SWS_BILINEAR | SWS_ACCURATE_RND | SWS_BITEXACT;
        scaler.reset(sws_getCachedContext(scaler.release(), frame.width, frame.height,
                                          AVPixelFormat(frame.format), piece->width, piece->height,
                                          AV_PIX_FMT_RGB0, exact, nullptr, nullptr, nullptr));
        if (!scaler) return piece;
        std::uint8_t* rows[] = {piece->pixels.data()};
        int pitch[] = {piece->width * 4};
        sws_scale(scaler.get(), frame.data, frame.linesize, 0, frame.height, rows, pitch);
        return piece;
    }

    std::shared_ptr<const Piece> toSound(AVFrame& frame) {
        auto piece = std::make_shared<Piece>();
        if (!resampler) {
            AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
            SwrContext* made = nullptr;
            if (swr_alloc_set_opts2(&made, &stereo, AV_SAMPLE_FMT_S16, samplesPerSecond, &frame.ch_layout,
                                    AVSampleFormat(frame.format), frame.sample_rate, 0, nullptr) >= 0)
                swr_init(made);
            resampler.reset(made);
        }
        int most = std::max(0, swr_get_out_samples(resampler.get(), frame.nb_samples));
        piece->samples.resize(std::size_t(most) * 2);
        auto* to = reinterpret_cast<std::uint8_t*>(piece->samples.data());
        int count = swr_convert(resampler.get(), &to, most,
                                const_cast<const std::uint8_t**>(frame.extended_data), frame.nb_samples);
        piece->samples.resize(std::size_t(std::max(0, count)) * 2);
        // Times in files are rounded, and a sample too much or too little is heard.
        double time = timeOf(frame);
        piece->begin = std::abs(time - heardUntil) < 0.01 ? heardUntil : time;
        heardUntil = piece->begin + double(piece->samples.size() / 2) / samplesPerSecond;
        return piece;
    }

    Format format;
    Codec codec;
    int index = 0;
    int quarterTurns = 0;
    double start = 0; ///< the time in the file at which the film begins
    Frame held;       ///< decoded, but it may be over before it is wanted
    bool ended = false;
    std::unique_ptr<SwsContext, FreeScaler> scaler;
    Resampler resampler;
    double heardUntil = -1;
};

Reel::Reel(std::string file, Kind kind) : file(std::move(file)), kind(kind), reader([this] { run(); }) {}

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
        Stream stream(file, kind);
        {
            std::lock_guard lock(mutex);
            length = stream.getSeconds();
        }
        changed.notify_all();
        read(stream);
    } catch (const std::exception& e) {
        std::lock_guard lock(mutex);
        length = 0;
        problem = e.what();
        ended = true;
        changed.notify_all();
    }
}

void Reel::read(Stream& stream) {
    const std::size_t most = kind == Sound ? mostSounds : mostPictures;
    std::unique_lock lock(mutex);
    for (;;) {
        changed.wait(lock, [&] { return closing || jump || (!ended && ready.size() < most); });
        if (closing) return;
        const auto target = std::exchange(jump, {});
        const double wanted = asked;
        lock.unlock();
        if (target) stream.seek(*target);
        auto piece = stream.read(wanted);
        lock.lock();
        if (jump) continue; // it is of the old place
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

std::shared_ptr<const Reel::Piece> Reel::at(double seconds, Patience patience) {
    std::unique_lock lock(mutex);
    const double read = ready.empty() ? asked : std::max(asked, ready.back()->begin);
    if (problem.empty() && (seconds < asked || (seconds > read + shortWay && !ended))) {
        jump = seconds;
        ready.clear();
        ended = false;
    }
    asked = seconds;
    // A piece is the right one when the next one comes later.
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

} // namespace desktop
