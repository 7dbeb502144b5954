#pragma once

#include "utility/Geometry.h"

#include <cstdint>
#include <memory>
#include <string>

namespace pagemoor {

class Video;

/// The device plays one video at a time, behind the app's picture or in front of it. This is the one that is
/// loaded. Points and sizes come as books have them: the vertical part first.
class VideoController {
public:
    using Point = kiv::math::Point;
    using Rect = kiv::math::Rect;

    VideoController(Video& video, const std::string& filePath, Point dimension, bool defaultScaleMode);

    /// Null when there is none.
    static VideoController* current() { return loaded.get(); }
    /// The Java side knows each by a number, and may still speak of one that is gone: null then.
    static VideoController* find(std::int64_t number);
    std::int64_t getNumber() const { return number; }
    /// In place of the one that was loaded. The device hears of its looks and its place before its file.
    static void load(std::unique_ptr<VideoController> next);
    /// Ends the video, if it is this item's.
    static void release(const Video& video);
    Video& getVideo() const { return video; }

    /// From a time on; a held one waits there for `play`.
    void showBehindCurrentView(float seconds, bool hold) { show(false, seconds, hold); }
    void showFrontCurrentView(float seconds, bool hold) { show(true, seconds, hold); }

    /// The centre, in points of the design.
    void setVideoCenterPoint(Point centre, float scale);
    /// Over the whole screen, and back to its place.
    void maximizeVideo() { setMaximized(true); }
    void minimizeVideo() { setMaximized(false); }
    bool isVideoMaximized() const { return maximized; }

private:
    void show(bool inFront, float seconds, bool hold);
    void setMaximized(bool whole);
    void sendPlace();

    static inline std::unique_ptr<VideoController> loaded;

    const std::int64_t number;
    Video& video; ///< releases this controller before it goes
    const std::string filePath;
    const Point dimension;
    const bool defaultScaleMode;
    Point centre;
    float scale = 1;
    Rect sent; ///< in pixels
    bool maximized = false;
};

} // namespace pagemoor
