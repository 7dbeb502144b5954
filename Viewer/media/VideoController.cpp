#include "Viewer/media/VideoController.h"

#include "Viewer/media/Video.h"
#include "engine/scene/Director.h"
#include "platform/android/jni/CameraJni.h"

namespace pagemoor {

namespace {
std::int64_t numbers = 0;
} // namespace

VideoController::VideoController(Video& video, const std::string& filePath, Point dimension,
                                 bool defaultScaleMode)
    : number(++numbers), video(video), filePath(filePath), dimension(dimension),
      defaultScaleMode(defaultScaleMode) {}

VideoController* VideoController::find(std::int64_t number) {
    return loaded && loaded->number == number ? loaded.get() : nullptr;
}

void VideoController::load(std::unique_ptr<VideoController> next) {
    // The full-screen mode belongs to the old video. The next video starts in its position on the page.
    if (loaded && loaded->maximized) setFullScreenVideoJni(false);
    if (loaded) loaded->video.hideVideoScreenshot();
    loaded = std::move(next);
    if (!loaded) return;
    setDefaultScaleModeJni(loaded->defaultScaleMode);
    const float pixels = engine::Director::shared().getScale();
    setOriginalVideoDimensionsJni(loaded->dimension.y * pixels, loaded->dimension.x * pixels);
}

void VideoController::release(const Video& video) {
    if (!loaded || &loaded->video != &video) return;
    stopVideoJni();
    load(nullptr);
}

void VideoController::show(bool inFront, float seconds, bool hold) {
    setVideoFilePathJni(filePath);
    (inFront ? loadViewFrontJni : loadViewJni)(defaultScaleMode, seconds, hold, number);
    setCurrentVideoViewJni(number);
}

void VideoController::setVideoCenterPoint(Point newCentre, float newScale) {
    centre = newCentre;
    scale = newScale;
    sendPlace();
}

/// Sends the area of the video to the device if it has changed. Called in every frame, because the size of
/// the window can change.
void VideoController::sendPlace() {
    const auto& director = engine::Director::shared();
    if (maximized) {
        const Size frame = director.getFrameSize();
        if (std::exchange(sent, {{1, 1}, frame}) == Rect{{1, 1}, frame}) return;
        setVideoPositionJni(1, 1);
        return setVideoDimensionJni(int(frame.width), int(frame.height));
    }
    const float pixels = director.getScale();
    const Rect port = director.getViewPort();
    const float width = dimension.y * pixels * scale, height = dimension.x * pixels * scale;
    const float x = port.minX() + centre.y * pixels;
    const float y = director.getFrameSize().height - port.minY() - centre.x * pixels;
    const Rect rect{x - width / 2, y - height / 2, width, height};
    if (rect == sent) return;
    sent = rect;
    setVideoRectJni(rect.minX(), rect.minY(), width, height);
}

void VideoController::setMaximized(bool whole) {
    setFullScreenVideoJni(whole);
    maximized = whole;
    sendPlace();
}

} // namespace pagemoor
