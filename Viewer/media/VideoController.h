#pragma once

#include "utility/Geometry.h"

#include <cstdint>
#include <memory>
#include <string>

namespace pagemoor {

class Video;

/// The video that the device has loaded. The device plays one video at a time, behind or in front of the
/// image that the app draws. In each `Point` of this class, `x` is the vertical value and `y` the horizontal
/// value, as in book files.
class VideoController {
public:
    using Point = kiv::math::Point;
    using Rect = kiv::math::Rect;

    /// If `defaultScaleMode` is true, the video keeps its aspect ratio. Otherwise it is stretched to
    /// `heightAndWidth`.
    VideoController(Video& video, const std::string& filePath, Point heightAndWidth, bool defaultScaleMode);

    /// Returns the loaded video, or null.
    static VideoController* current() { return currentController.get(); }
    /// Returns the loaded video if it has this id, otherwise null. The Java side identifies videos by id, and
    /// may report events of a video that is already closed.
    static VideoController* find(std::int64_t id);
    std::int64_t getVideoId() const { return videoId; }
    /// Replaces the loaded video, or removes it if `next` is null. Then sends the scale mode and the size to
    /// the device, which needs them before it opens the file.
    static void load(std::unique_ptr<VideoController> next);
    /// Closes the loaded video if it belongs to the item `video`.
    static void release(const Video& video);
    Video& getVideo() const { return video; }

    /// Starts the video behind the page, at a time in seconds. If `paused` is true, the video does not play
    /// until `Video::play` is called.
    void showBehindCurrentView(float seconds, bool paused) { show(false, seconds, paused); }
    void showFrontCurrentView(float seconds, bool paused) { show(true, seconds, paused); }

    /// Sets the scale of the video, and the position of its centre in points of the design area (see
    /// `PMWindowHelper`).
    void setVideoCenterPoint(Point newCentre, float newScale);
    /// Enlarges the video to the whole screen.
    void maximizeVideo() { setMaximized(true); }
    /// Moves the video back to its position on the page.
    void minimizeVideo() { setMaximized(false); }
    bool isVideoMaximized() const { return maximized; }

private:
    void show(bool inFront, float seconds, bool startPaused);
    void setMaximized(bool isMaximized);
    void sendVideoAreaToDevice();

    static inline std::unique_ptr<VideoController> currentController;

    const std::int64_t videoId;
    Video& video; ///< the destructor of this item removes the controller
    const std::string filePath;
    const Point heightAndWidth;
    const bool usesDefaultScaleMode;
    Point centre;
    float scale = 1;
    Rect lastAreaSentToDevice; ///< in pixels
    bool maximized = false;
};

} // namespace pagemoor
