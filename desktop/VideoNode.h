#pragma once

#include "desktop/GradualGain.h"
#include "desktop/MediaStream.h"
#include "engine/scene/Node.h"

#include <span>

namespace desktop {

/// A node that plays a video. The owner must set the current time in every frame. Images and sound follow
/// this time.
class VideoNode : public engine::Node {
public:
    /// `videoName` is the name of the file in the book, and is used in error messages. If `waitMode` is
    /// `Wait`, the node always shows the exact image for the current time, but plays no sound.
    VideoNode(const std::string& videoName, const std::string& file, MediaStream::WaitMode waitMode);
    ~VideoNode() override;

    /// Returns the duration in seconds. It is 0 if the video cannot be played, and empty while the file is
    /// being opened.
    std::optional<double> getDuration();

    /// Sets the current time in seconds. Must be called in every frame.
    void setPlaybackTime(double seconds, bool isPlaying);
    /// Sets the rectangle of the video in design points. If the rectangle is empty, the video fills the
    /// screen. If `keepsShape` is true, the video keeps its aspect ratio.
    void setDisplayArea(const engine::Rect& area, bool keepsShape);
    void setGain(float newGain);
    /// Adds the sound for the current time to `stereo`. Called on the audio thread.
    void mixSound(std::span<float> stereo);

    void draw(engine::Renderer& renderer, const engine::Affine& toScreen) override;

private:
    class FrameTexture;

    void checkFile(const std::string& name) const;

    std::string videoName;                ///< empty after the file was checked
    const MediaStream::WaitMode waitMode; ///< whether `draw` waits until the current image is decoded
    MediaStream imageStream;
    std::unique_ptr<MediaStream> soundStream;
    engine::Ptr<FrameTexture> frameTexture;
    engine::Rect displayArea;
    bool keepsAspectRatio = false;

    std::mutex mutex; ///< protects the members below, because `mixSound` uses them on the audio thread
    double playbackTime = 0;
    std::int64_t nextSample = 0;
    bool playing = false;
    /// Whether the playback time has jumped. The sound then fades out, and continues at `playbackTime`.
    bool hasJumped = false;
    GradualGain gain{1};
};

} // namespace desktop
