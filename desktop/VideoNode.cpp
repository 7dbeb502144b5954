#include "desktop/VideoNode.h"

#include "engine/draw/Primitives.h"
#include "engine/picture/Texture.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "utility/Files.h"
#include "utility/Log.h"

#include <algorithm>
#include <cmath>

namespace desktop {

using namespace engine;

/// The texture of the video node. It always contains the current image of the video.
class VideoNode::FrameTexture : public Texture {
public:
    explicit FrameTexture(const MediaStream::MediaFrame& frame) : Texture(frame.width, frame.height) {}

    bool fits(const MediaStream::MediaFrame& currentFrame) const {
        return currentFrame.width == getPixelWidth() && currentFrame.height == getPixelHeight();
    }
    int getQuarterTurns() const { return frame->quarterTurns; }
    /// Returns the size of the image after it was rotated to its upright position.
    Size getUprightSize() const {
        const Size size = getContentSize();
        return getQuarterTurns() % 2 ? Size{size.height, size.width} : size;
    }
    void show(std::shared_ptr<const MediaStream::MediaFrame> next) {
        if (next == frame) return;
        frame = std::move(next);
        uploadPremultipliedPixels(frame->pixels);
    }

private:
    void reload() override {
        Texture::reload();
        if (frame) uploadPremultipliedPixels(frame->pixels);
    }

    std::shared_ptr<const MediaStream::MediaFrame> frame;
};

VideoNode::VideoNode(const std::string& videoName, const std::string& file, MediaStream::WaitMode waitMode)
    : videoName(videoName), waitMode(waitMode), imageStream(file, MediaStream::Pictures) {
    gain.pause(); // the sound will fade in when the video starts
    if (waitMode == MediaStream::DontWait)
        soundStream = std::make_unique<MediaStream>(file, MediaStream::Sound);
    else
        getDuration(); // logs an error immediately if the file is not a video
}

VideoNode::~VideoNode() = default;

std::optional<double> VideoNode::getDuration() {
    auto seconds = imageStream.getDuration(waitMode);
    if (seconds && !videoName.empty()) checkFile(std::exchange(videoName, {}));
    return soundStream && !soundStream->getDuration(waitMode) ? std::nullopt : seconds;
}

/// Reports a video that is missing or cannot be played.
void VideoNode::checkFile(const std::string& name) const {
    using kiv::util::log::Log;
    if (const std::string problem = imageStream.getError(); !problem.empty())
        Log::WriteError(files::exists(name) ? "The video \"" + name + "\" cannot be played: " + problem
                                            : "The video was not found: " + name +
                                                  kiv::util::getSimilarFileHint(files::getFullPath(name)));
    else if (!imageStream.isPlayableOnTablets())
        Log::WriteError("Many tablets cannot play the video " + name +
                        ". Export the video in the format H.264 with the pixel format yuv420p");
}

void VideoNode::setPlaybackTime(double seconds, bool isPlaying) {
    std::lock_guard lock(mutex);
    playbackTime = seconds;
    playing = isPlaying;
    // Small differences between sound and images are not corrected, because every jump in the sound is
    // audible.
    constexpr double mostApart = 0.12;
    hasJumped = std::abs(double(nextSample) / Decoder::samplesPerSecond - seconds) > mostApart;
}

void VideoNode::setDisplayArea(const Rect& area, bool keepsShape) {
    displayArea = area;
    keepsAspectRatio = keepsShape;
}

void VideoNode::setGain(float newGain) {
    std::lock_guard lock(mutex);
    gain.set(newGain);
}

void VideoNode::mixSound(std::span<float> stereo) {
    std::lock_guard lock(mutex);
    if (!soundStream || (!playing && gain.isPaused())) return;
    if (hasJumped && gain.isPaused()) {
        nextSample = std::llround(playbackTime * Decoder::samplesPerSecond);
        hasJumped = false;
    }
    bool isDecoded = false;
    gain.mix(stereo, !playing || hasJumped, [&](std::span<float> samples) {
        // If a part of the sound is not decoded in time, it is skipped. Otherwise sound and images would no
        // longer match.
        std::int64_t heard = nextSample;
        soundStream->mixSound(heard, samples);
        isDecoded = heard != nextSample;
        nextSample += std::int64_t(samples.size() / 2);
    });
    if (!isDecoded) gain.pause(); // the sound will fade in when it is decoded
}

void VideoNode::draw(Renderer& renderer, const Affine& toScreen) {
    if (!renderer.isPainting()) return;
    if (auto frame = imageStream.getImage(playbackTime, waitMode)) {
        if (!frameTexture || !frameTexture->fits(*frame)) frameTexture = make<FrameTexture>(*frame);
        frameTexture->show(std::move(frame));
    }
    if (!frameTexture) return;
    Rect box = displayArea;
    if (displayArea.size.isEmpty()) {
        box = Director::shared().getVisibleRect();
        primitives::fillRectangle(renderer, toScreen, box, {0, 0, 0, 255});
    }
    if (keepsAspectRatio || displayArea.size.isEmpty()) {
        const Size whole = frameTexture->getUprightSize();
        const Size size = whole * std::min(box.size.width / whole.width, box.size.height / whole.height);
        box = {box.centre() - Point{size.width, size.height} / 2, size};
    }
    // Texture coordinates of the corners, in clockwise order. A rotation by 90 degrees moves each of them to
    // the next corner.
    constexpr Point corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    enum { UpperLeft, UpperRight, LowerRight, LowerLeft };
    auto at = [&](float x, float y, int corner) {
        const Point texture = corners[(corner + 4 - frameTexture->getQuarterTurns()) % 4];
        return engine::Vertex{x, y, texture.x, texture.y, {}};
    };
    renderer.drawQuad({at(box.minX(), box.minY(), LowerLeft), at(box.maxX(), box.minY(), LowerRight),
                       at(box.minX(), box.maxY(), UpperLeft), at(box.maxX(), box.maxY(), UpperRight)},
                      frameTexture.get());
}

} // namespace desktop
