/*
 * Keeps the one video that the device has loaded and turns its place on the page into device
 * calls. A controller becomes current through `load`, which sends the scale mode and size; `show`
 * then starts the file. Later calls move or enlarge the video, and an unchanged area is not sent
 * again.
 */
#include "Viewer/media/VideoController.h"

#include "Viewer/media/Video.h"
#include "engine/scene/Director.h"
#include "platform/android/jni/CameraJni.h"
#include "utility/SetIfDifferent.h"

namespace pagemoor {

namespace {
// Incremented before use, so the first id is 1. Each new controller gets a new id, so `find`
// rejects a late event of a closed video.
std::int64_t lastVideoId = 0;
} // namespace

VideoController::VideoController(Video& video, const std::string& filePath, Point heightAndWidth,
                                 bool defaultScaleMode)
    : videoId(++lastVideoId), video(video), filePath(filePath), heightAndWidth(heightAndWidth),
      usesDefaultScaleMode(defaultScaleMode) {}

VideoController* VideoController::find(std::int64_t id) {
    return currentController && currentController->videoId == id ? currentController.get() : nullptr;
}

void VideoController::load(std::unique_ptr<VideoController> next) {
    // The full-screen mode belongs to the old video. The next video starts in its position on the page.
    if (currentController && currentController->maximized) setFullScreenVideoJni(false);
    // Must come before the assignment, which destroys the old controller and its reference to the
    // item.
    if (currentController) currentController->video.hideVideoScreenshot();
    currentController = std::move(next);
    if (!currentController) return;
    setDefaultScaleModeJni(currentController->usesDefaultScaleMode);
    const float pixels = engine::Director::shared().getScale();
    setOriginalVideoDimensionsJni(currentController->heightAndWidth.y * pixels,
                                  currentController->heightAndWidth.x * pixels);
}

void VideoController::release(const Video& video) {
    if (!currentController || &currentController->video != &video) return;
    stopVideoJni();
    load(nullptr);
}

void VideoController::show(bool inFront, float seconds, bool startPaused) {
    // The load functions take no path, so it is sent first.
    setVideoFilePathJni(filePath);
    (inFront ? loadViewFrontJni : loadViewJni)(usesDefaultScaleMode, seconds, startPaused, videoId);
    setCurrentVideoViewJni(videoId);
}

void VideoController::setVideoCenterPoint(Point newCentre, float newScale) {
    centre = newCentre;
    scale = newScale;
    sendVideoAreaToDevice();
}

/// Sends the area of the video to the device if it has changed. Called in every frame, because the size of
/// the app's window can change.
void VideoController::sendVideoAreaToDevice() {
    const auto& director = engine::Director::shared();
    if (maximized) {
        const Size windowSize = director.getWindowSize();
        if (!kiv::util::setIfDifferent(lastAreaSentToDevice, {{1, 1}, windowSize})) return;
        setVideoPositionJni(1, 1);
        return setVideoDimensionJni(int(windowSize.width), int(windowSize.height));
    }
    const float pixels = director.getScale();
    const Rect port = director.getViewPort();
    const float width = heightAndWidth.y * pixels * scale, height = heightAndWidth.x * pixels * scale;
    // With `pixels` 2, `scale` 1, a view port at (0, 0) and a window 1080 high, centre (200, 100)
    // and size (180, 320) give x = 200, y = 1080 - 400 = 680, and a 640 by 360 rectangle with its
    // corner at (-120, 500).
    const float x = port.minX() + centre.y * pixels;
    const float y = director.getWindowSize().height - port.minY() - centre.x * pixels;
    const Rect rect{x - width / 2, y - height / 2, width, height};
    if (!kiv::util::setIfDifferent(lastAreaSentToDevice, rect)) return;
    setVideoRectJni(rect.minX(), rect.minY(), width, height);
}

void VideoController::setMaximized(bool isMaximized) {
    setFullScreenVideoJni(isMaximized);
    // Must be set before the call below, which chooses the area by this flag.
    maximized = isMaximized;
    sendVideoAreaToDevice();
}

} // namespace pagemoor
