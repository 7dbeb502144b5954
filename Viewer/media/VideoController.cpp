#include "Viewer/media/VideoController.h"

#include "Viewer/media/Video.h"
#include "engine/scene/Director.h"
#include "platform/android/jni/CameraJni.h"
#include "utility/SetIfDifferent.h"

namespace pagemoor {

namespace {
std::int64_t lastNumber = 0;
} // namespace

VideoController::VideoController(Video& video, const std::string& filePath, Point dimension,
                                 bool defaultScaleMode)
    : videoNumber(++lastNumber), video(video), filePath(filePath), dimension(dimension),
      defaultScaleMode(defaultScaleMode) {}

VideoController* VideoController::find(std::int64_t number) {
    return loadedVideo && loadedVideo->videoNumber == number ? loadedVideo.get() : nullptr;
}

void VideoController::load(std::unique_ptr<VideoController> next) {
    // The full-screen mode belongs to the old video. The next video starts in its position on the page.
    if (loadedVideo && loadedVideo->maximized) setFullScreenVideoJni(false);
    if (loadedVideo) loadedVideo->video.hideVideoScreenshot();
    loadedVideo = std::move(next);
    if (!loadedVideo) return;
    setDefaultScaleModeJni(loadedVideo->defaultScaleMode);
    const float pixels = engine::Director::shared().getScale();
    setOriginalVideoDimensionsJni(loadedVideo->dimension.y * pixels, loadedVideo->dimension.x * pixels);
}

void VideoController::release(const Video& video) {
    if (!loadedVideo || &loadedVideo->video != &video) return;
    stopVideoJni();
    load(nullptr);
}

void VideoController::show(bool inFront, float seconds, bool startPaused) {
    setVideoFilePathJni(filePath);
    (inFront ? loadViewFrontJni : loadViewJni)(defaultScaleMode, seconds, startPaused, videoNumber);
    setCurrentVideoViewJni(videoNumber);
}

void VideoController::setVideoCenterPoint(Point newCentre, float newScale) {
    centre = newCentre;
    scale = newScale;
    sendAreaToDevice();
}

/// Sends the area of the video to the device if it has changed. Called in every frame, because the size of
/// the app's window can change.
void VideoController::sendAreaToDevice() {
    const auto& director = engine::Director::shared();
    if (maximized) {
        const Size frame = director.getFrameSize();
        if (!kiv::util::setIfDifferent(sentArea, {{1, 1}, frame})) return;
        setVideoPositionJni(1, 1);
        return setVideoDimensionJni(int(frame.width), int(frame.height));
    }
    const float pixels = director.getScale();
    const Rect port = director.getViewPort();
    const float width = dimension.y * pixels * scale, height = dimension.x * pixels * scale;
    const float x = port.minX() + centre.y * pixels;
    const float y = director.getFrameSize().height - port.minY() - centre.x * pixels;
    const Rect rect{x - width / 2, y - height / 2, width, height};
    if (!kiv::util::setIfDifferent(sentArea, rect)) return;
    setVideoRectJni(rect.minX(), rect.minY(), width, height);
}

void VideoController::setMaximized(bool isMaximized) {
    setFullScreenVideoJni(isMaximized);
    maximized = isMaximized;
    sendAreaToDevice();
}

} // namespace pagemoor
