#include "desktop/Decoder.h"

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

/// The largest width and height of a decoded image. Larger images would be slower without looking better.
constexpr int maxSide = 1920;

/// Returns the result of an FFmpeg function. If it is an error, throws an exception with a description.
int checkResult(int result) {
    if (result >= 0) return result;
    if (result == AVERROR_INVALIDDATA || result == AVERROR(EINVAL) || result == AVERROR_EOF)
        throw std::runtime_error("the file is damaged, or its name has a wrong ending");
    char words[AV_ERROR_MAX_STRING_SIZE];
    throw std::runtime_error(av_make_error_string(words, sizeof words, result));
}

/// Opens a file, but prevents FFmpeg from opening the files to which this file refers. Otherwise a playlist
/// that is named like a video could access all files of the reader.
int openSingleFile(AVFormatContext* format, AVIOContext** file, const char* path, int flags,
                   AVDictionary** options) {
    format->io_open = [](auto...) { return AVERROR(EPERM); };
    return avio_open2(file, path, flags, &format->interrupt_callback, options);
}

/// Returns the matrix that rotates the images of a video, or null.
const std::int32_t* getDisplayMatrix(const AVStream& stream) {
#if LIBAVCODEC_VERSION_INT < AV_VERSION_INT(60, 30, 100)
    // The FFmpeg of Debian 12 has no `coded_side_data`, and newer versions have no `av_stream_get_side_data`.
    const std::uint8_t* matrix = av_stream_get_side_data(&stream, AV_PKT_DATA_DISPLAYMATRIX, nullptr);
#else
    const AVCodecParameters& codec = *stream.codecpar;
    const AVPacketSideData* sideData =
        av_packet_side_data_get(codec.coded_side_data, codec.nb_coded_side_data, AV_PKT_DATA_DISPLAYMATRIX);
    const std::uint8_t* matrix = sideData ? sideData->data : nullptr;
#endif
    return reinterpret_cast<const std::int32_t*>(matrix);
}

bool hasTime(const AVFrame& frame) { return frame.best_effort_timestamp != AV_NOPTS_VALUE; }

} // namespace

void Decoder::Deleter::operator()(AVFormatContext* format) const { avformat_close_input(&format); }
void Decoder::Deleter::operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }
void Decoder::Deleter::operator()(AVFrame* frame) const { av_frame_free(&frame); }
void Decoder::Deleter::operator()(SwrContext* resampler) const { swr_free(&resampler); }
void Decoder::Deleter::operator()(SwsContext* scaler) const { sws_freeContext(scaler); }

Decoder::Decoder(const std::string& file, Kind kind, std::function<bool()> shouldContinue)
    : kind(kind), shouldContinue(std::move(shouldContinue)) {
    av_log_set_level(AV_LOG_QUIET); // errors are reported by exceptions
    AVFormatContext* opened = avformat_alloc_context();
    auto shouldStop = [](void* decoder) { return int(!static_cast<Decoder*>(decoder)->shouldContinue()); };
    opened->interrupt_callback = {shouldStop, this};
    opened->io_open = openSingleFile;
    // FFmpeg searches the beginning of a WAV file for other formats, which takes several milliseconds. One
    // packet is enough for sounds. Some videos, for example trimmed MPEG files, are only recognised by later
    // packets.
    if (kind == Sound) opened->max_probe_packets = 1;
    checkResult(avformat_open_input(&opened, file.c_str(), nullptr, nullptr));
    format.reset(opened);
    checkResult(avformat_find_stream_info(opened, nullptr));
    const AVCodec* decoder = nullptr;
    streamIndex = av_find_best_stream(opened, kind == Sound ? AVMEDIA_TYPE_AUDIO : AVMEDIA_TYPE_VIDEO, -1, -1,
                                      &decoder, 0);
    if (streamIndex == AVERROR_STREAM_NOT_FOUND)
        throw std::runtime_error(kind == Sound ? "the file contains no sound" : "the file contains no video");
    checkResult(streamIndex);
    for (unsigned i = 0; i < opened->nb_streams; ++i)
        if (int(i) != streamIndex) opened->streams[i]->discard = AVDISCARD_ALL;
    codec.reset(avcodec_alloc_context3(decoder));
    checkResult(avcodec_parameters_to_context(codec.get(), getStream().codecpar));
    codec->thread_count = 2;
    checkResult(avcodec_open2(codec.get(), decoder, nullptr));
    firstTimestamp = opened->start_time == AV_NOPTS_VALUE ? 0 : double(opened->start_time) / AV_TIME_BASE;
    if (const std::int32_t* matrix = getDisplayMatrix(getStream())) {
        const double left = av_display_rotation_get(matrix);
        quarterTurns = std::isnan(left) ? 0 : int(std::lround(4 - left / 90)) % 4;
    }
    // Measures the duration, because FFmpeg has only estimated it from the beginning of the file. The
    // estimate can be very inaccurate.
    if (kind == Sound && opened->duration_estimation_method == AVFMT_DURATION_FROM_BITRATE)
        opened->duration = measureDuration();
    if (opened->duration <= 0) throw std::runtime_error("the length of the file is unknown");
}

Decoder::~Decoder() = default;

const AVStream& Decoder::getStream() const { return *format->streams[streamIndex]; }

/// Returns the duration of the file in the time unit of FFmpeg. The function adds up the durations of all
/// packets. This is fast, because the packets are not decoded.
std::int64_t Decoder::measureDuration() {
    std::int64_t length = 0;
    AVPacket* packet = av_packet_alloc();
    for (; av_read_frame(format.get(), packet) >= 0; av_packet_unref(packet))
        if (packet->stream_index == streamIndex) length += packet->duration;
    av_packet_free(&packet);
    seek(0);
    return av_rescale_q(length, getStream().time_base, AV_TIME_BASE_Q);
}

double Decoder::getDuration() const { return double(format->duration) / AV_TIME_BASE; }

bool Decoder::isPlayableOnTablets() const {
    const AVCodecParameters& video = *getStream().codecpar;
    switch (video.codec_id) {
    case AV_CODEC_ID_H263:
    case AV_CODEC_ID_MPEG4:
    case AV_CODEC_ID_VP8:
    case AV_CODEC_ID_VP9: return true;
    case AV_CODEC_ID_H264:
        // The pixel format of an incomplete video can be unknown.
        return video.format == AV_PIX_FMT_YUV420P || video.format == AV_PIX_FMT_YUVJ420P ||
               video.format == AV_PIX_FMT_NONE;
    default: return false;
    }
}

void Decoder::seek(double seconds) {
    auto target = std::int64_t((seconds + firstTimestamp) / av_q2d(getStream().time_base));
    // The first image of a video may have a time greater than 0. If there is no image before the target, the
    // next image after the target is used.
    if (avformat_seek_file(format.get(), streamIndex, INT64_MIN, target, target, 0) < 0)
        avformat_seek_file(format.get(), streamIndex, INT64_MIN, target, INT64_MAX, 0);
    avcodec_flush_buffers(codec.get());
    nextFrame = nullptr;
    endReached = false;
    resampler = nullptr;
    nextSample = -1;
    loopStartSeconds = 0;
}

void Decoder::startNextLoop() {
    const std::int64_t end = nextSample;
    seek(0);
    nextSample = end;
    loopStartSeconds = double(end) / samplesPerSecond;
}

std::shared_ptr<const Decoder::MediaFrame> Decoder::read(double fromTime) {
    if (!nextFrame) nextFrame = decodeFrame();
    if (!nextFrame) return resampler ? convertToSound(nullptr) : nullptr;
    Frame next = decodeFrame();
    // If a packet contains several sections of sound, only the first section has a time. The other sections
    // are never skipped.
    while (next && hasTime(*next) && getTime(*next) <= fromTime && shouldContinue()) {
        nextFrame = std::move(next);
        next = decodeFrame();
    }
    Frame frame = std::exchange(nextFrame, std::move(next));
    return kind == Sound ? convertToSound(frame.get()) : convertToImage(*frame);
}

double Decoder::getTime(const AVFrame& frame) const {
    if (!hasTime(frame)) return 0;
    return double(frame.best_effort_timestamp) * av_q2d(getStream().time_base) - firstTimestamp +
           loopStartSeconds;
}

/// Returns the next decoded frame, or null at the end of the file. Damaged frames are skipped.
Decoder::Frame Decoder::decodeFrame() {
    Frame frame(av_frame_alloc());
    for (;;) {
        if (avcodec_receive_frame(codec.get(), frame.get()) >= 0) return frame;
        if (endReached) return nullptr;
        AVPacket* packet = av_packet_alloc();
        endReached = av_read_frame(format.get(), packet) < 0;
        if (endReached)
            avcodec_send_packet(codec.get(), nullptr);
        else if (packet->stream_index == streamIndex)
            avcodec_send_packet(codec.get(), packet);
        av_packet_free(&packet);
    }
}

std::shared_ptr<const Decoder::MediaFrame> Decoder::convertToImage(const AVFrame& frame) {
    auto piece = std::make_shared<MediaFrame>();
    // In some videos, the pixels are not square. The image is then scaled to the correct width.
    AVRational shape = av_guess_sample_aspect_ratio(format.get(), format->streams[streamIndex],
                                                    const_cast<AVFrame*>(&frame));
    double width = frame.width * (shape.num > 0 && shape.den > 0 ? av_q2d(shape) : 1), height = frame.height;
    double scale = std::min(1.0, maxSide / std::max(width, height));
    piece->startTime = getTime(frame);
    piece->quarterTurns = quarterTurns;
    piece->width = std::max(1, int(std::lround(width * scale)));
    piece->height = std::max(1, int(std::lround(height * scale)));
    piece->pixels.resize(std::size_t(piece->width) * std::size_t(piece->height) * 4);
    // These flags guarantee the same result on every processor.
    constexpr int exact = SWS_BILINEAR | SWS_ACCURATE_RND | SWS_BITEXACT;
    scaler.reset(sws_getCachedContext(scaler.release(), frame.width, frame.height,
                                      AVPixelFormat(frame.format), piece->width, piece->height,
                                      AV_PIX_FMT_RGB0, exact, nullptr, nullptr, nullptr));
    if (!scaler) return piece;
    // If a video does not contain its colour space, the colour space depends on the size, as on phones.
    const bool isHighDefinition = frame.width * frame.height > 1024 * 576;
    const int usualSpace = isHighDefinition ? SWS_CS_ITU709 : SWS_CS_ITU601;
    const int* coefficients =
        sws_getCoefficients(frame.colorspace == AVCOL_SPC_UNSPECIFIED ? usualSpace : int(frame.colorspace));
    const bool hasFullRange = frame.color_range == AVCOL_RANGE_JPEG;
    sws_setColorspaceDetails(scaler.get(), coefficients, hasFullRange, coefficients, 1, 0, 1 << 16, 1 << 16);
    std::uint8_t* rows[] = {piece->pixels.data()};
    int pitch[] = {piece->width * 4};
    sws_scale(scaler.get(), frame.data, frame.linesize, 0, frame.height, rows, pitch);
    return piece;
}

/// Converts a frame to stereo sound with 16-bit samples. If `frame` is null, returns the rest of the sound
/// from the buffer of the resampler.
std::shared_ptr<const Decoder::MediaFrame> Decoder::convertToSound(const AVFrame* frame) {
    auto piece = std::make_shared<MediaFrame>();
    if (frame) prepareResampler(*frame);
    if (resampler) {
        int most = std::max(0, swr_get_out_samples(resampler.get(), frame ? frame->nb_samples : 0));
        piece->samples.resize(std::size_t(most) * 2);
        auto* to = reinterpret_cast<std::uint8_t*>(piece->samples.data());
        auto* from = frame ? const_cast<const std::uint8_t**>(frame->extended_data) : nullptr;
        int count = swr_convert(resampler.get(), &to, most, from, frame ? frame->nb_samples : 0);
        piece->samples.resize(std::size_t(std::max(0, count)) * 2);
    }
    if (!frame) resampler = nullptr;
    // Times in files are rounded. If the time of a section differs only slightly from the expected time, the
    // section follows the previous one without a gap, because every missing or additional sample is audible.
    constexpr int longestSlip = samplesPerSecond * 3 / 100;
    const std::int64_t sample =
        frame && hasTime(*frame) ? std::llround(getTime(*frame) * samplesPerSecond) : 0;
    if (nextSample < 0 || sample >= nextSample + longestSlip) nextSample = sample;
    piece->startTime = double(nextSample) / samplesPerSecond;
    nextSample += std::int64_t(piece->samples.size() / 2);
    return piece;
}

/// Creates a resampler for the sound format of `frame`, which can change within a file. If the format cannot
/// be converted, `resampler` is null and the sound is silent.
void Decoder::prepareResampler(const AVFrame& frame) {
    if (resampler && frame.format == resamplerInputFormat->format &&
        frame.sample_rate == resamplerInputFormat->sample_rate &&
        av_channel_layout_compare(&frame.ch_layout, &resamplerInputFormat->ch_layout) == 0)
        return;
    resamplerInputFormat.reset(av_frame_alloc());
    resamplerInputFormat->format = frame.format;
    resamplerInputFormat->sample_rate = frame.sample_rate;
    av_channel_layout_copy(&resamplerInputFormat->ch_layout, &frame.ch_layout);
    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
    SwrContext* made = nullptr;
    bool works = swr_alloc_set_opts2(&made, &stereo, AV_SAMPLE_FMT_S16, samplesPerSecond,
                                     &resamplerInputFormat->ch_layout, AVSampleFormat(frame.format),
                                     frame.sample_rate, 0, nullptr) >= 0;
    resampler.reset(made);
    // By default, both channels of a mono sound would be 3 dB quieter than the channels of a stereo sound.
    constexpr double fullVolume[] = {1, 1};
    if (works && frame.ch_layout.nb_channels == 1) swr_set_matrix(made, fullVolume, 1);
    if (!works || swr_init(made) < 0) resampler = nullptr;
}

} // namespace desktop
