/*
 * Films with the device camera and plays the result in a video window on the page, while one
 * control state decides which buttons are visible. A press starts a delay, then the capture; when
 * the device reports the end, the recording is added, loaded paused on its first frame, and the
 * camera view is hidden. Playing and stopping switch between `Playing` and `Taken`, and deleting
 * or saving leads back to the camera. The delayed steps are scheduled by name, and `stopCamera`
 * cancels them by these names, so a new step that needs the camera must be added there too.
 */
#include "Viewer/media/VideoRecorder.h"

#include "Viewer/item/PageScreenshot.h"
#include "Viewer/plain/Sprite.h"
#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"
#include "utility/Log.h"
#include "utility/SetIfDifferent.h"

namespace pagemoor {

VideoRecorderControls::VideoRecorderControls(Page& page, Ptr<DTOVideoRecorderControls> record,
                                             bool hasFrontAndBackCamera)
    : CameraControls(page, record, hasFrontAndBackCamera) {
    stopRecordingButton = addButton<&VideoRecorder::callbackStopRecording>(record->getButtonStopRecording());
    playVideoButton = addButton<&VideoRecorder::callbackPlayVideo>(record->getButtonPlayVideo());
    stopVideoButton = addButton<&VideoRecorder::callbackStopVideo>(record->getButtonStopVideo());
    // Comes last, because it sets the visibility of the buttons created above.
    setControlsState(EControlsState::Preview);
}

// The groups overlap. From `Taken` to `Playing`, for example, the trash and save buttons stay, the
// stop button replaces the play button, and the email and Facebook buttons disappear. `Waiting`
// matches no group, so everything is hidden before the last line shows one button again.
void VideoRecorderControls::setControlsState(EControlsState state) {
    using enum EControlsState;
    setButtonsVisible({swapCameraButton, takePictureButton, upsideDownButton}, state == Preview);
    setButtonsVisible({trashButton, savePictureButton}, state == Taken || state == Playing);
    setButtonsVisible({emailButton, facebookButton}, state == Taken);
    setButtonsVisible({stopRecordingButton}, state == Recording);
    setButtonsVisible({playVideoButton}, state == Taken);
    setButtonsVisible({stopVideoButton}, state == Playing);
    // The button that starts a recording stays visible until the recording begins, but cannot be pressed
    // again.
    if (state == Waiting && takePictureButton) takePictureButton->setVisible(true);
}

void VideoRecorderControls::setActive(bool active) {
    CameraControls::setActive(active);
    for (auto* button : getOrderedItems()) button->setActive(active);
}

// The background and the controls stay null if the book does not define them, so code that uses
// them must check.
VideoRecorder::VideoRecorder(Page& page, Ptr<DTOVideoRecorder> record) : CameraItem(page, record) {
    if (record->getBackground()) {
        background = make<Sprite>(getPage(), record->getBackground());
        addChild(background, background->getDepth());
    }
    if (record->getVideoRecorderControls()) {
        controls = make<VideoRecorderControls>(getPage(), record->getVideoRecorderControls(),
                                               CameraController::sharedInstance().hasFrontAndBackCamera());
        addChild(controls, controls->getDepth());
    }
}

void VideoRecorder::startCamera(Page&) {
    goToCamera();
    scheduleOnce("isSystemMute", 0, [](float) { PMAudioManager::sharedInstance().isSystemMute(); });
}

void VideoRecorder::stopCamera() {
    // A step left pending could load the camera or a video after the camera was closed.
    // "safeDeleteRecordedVideo" is deliberately not in this list: `removeRecordedVideo` schedules
    // it below, and it must still run.
    for (const char* step : {"startVideoCapture", "runActionOnStartCaptureVideo", "loadVideoAfterCapture",
                             "afterCaptureVideo", "goToCamera", "saveOnGallery"})
        unschedule(step);
    setIndicatorVisible(false);
    filming = false;
    camera.hideCamera();
    removeRecordedVideo();
}

void VideoRecorder::setIndicatorVisible(bool visible) {
    // Repeated calls with the same value end here, so showing and hiding reach the platform in
    // alternation.
    if (!kiv::util::setIfDifferent(indicatorVisible, visible)) return;
    if (visible)
        PlatformSpecifics::showActivityIndicator();
    else
        PlatformSpecifics::hideActivityIndicator();
}

std::vector<PageItem*> VideoRecorder::getOrderedItems() {
    return {background.get(), recordedVideo.get(), controls.get()};
}

void VideoRecorder::setControlsState(EControlsState state) {
    if (controls) controls->setControlsState(state);
}

void VideoRecorder::onDeviceIsMuteResponse(bool muted) {
    deviceIsMute = muted;
    if (muted) runActionById(getDTOAs<DTOVideoRecorder>()->getActionOnDeviceMute());
}

// --- Recording

void VideoRecorder::callbackTakePhoto() {
    constexpr float timeToPose = 5;
    setIndicatorVisible(true);
    setControlsState(EControlsState::Waiting);
    scheduleOnce("startVideoCapture", timeToPose, [this](float) { startVideoCapture(); });
}

void VideoRecorder::startVideoCapture() {
    camera.startVideoCapture([this] { callbackCaptureVideoDidFinish(); });
    filming = true;
    if (!deviceIsMute)
        kiv::util::log::Log::WriteInfo("Failed to query mute swith state before starting video capture.");
    // Stopping cancels this step. A recording stopped after half a second therefore runs the stop
    // action of the book but not the start action.
    scheduleOnce("runActionOnStartCaptureVideo", 1, [this](float) {
        runActionById(getDTOAs<DTOVideoRecorder>()->getActionOnStartVideoCapture());
    });
    setControlsState(EControlsState::Recording);
    setIndicatorVisible(false);
}

void VideoRecorder::callbackStopRecording() {
    if (!std::exchange(filming, false)) return; // the device is already saving the recording
    CameraController::sharedInstance().stopVideoCapture();
    unschedule("runActionOnStartCaptureVideo");
    runActionById(getDTOAs<DTOVideoRecorder>()->getActionOnStopVideoCapture());
}

void VideoRecorder::callbackCaptureVideoDidFinish() {
    // An empty path means that there is no recording, so the reader returns to the preview and can
    // try again.
    if (CameraController::sharedInstance().getFilePath().empty()) {
        setControlsState(EControlsState::Preview);
        return showScreenshotError();
    }
    setIndicatorVisible(true);
    setControlsState(EControlsState::Taken);
    addRecordedVideo();
    // The window is added now, but its video is loaded in the next frame. The recording is looked
    // up again there, because the book may define no video or the reader may have deleted it. The
    // camera stays for 0.1 seconds, and the indicator with it.
    scheduleOnce("loadVideoAfterCapture", 0, [this](float) {
        if (getRecording()) getRecording()->startVideoAndPauseOnFirstFrame(false);
    });
    scheduleOnce("afterCaptureVideo", 0.1f, [this](float) {
        camera.hideCamera();
        setIndicatorVisible(false);
    });
}

void VideoRecorder::addRecordedVideo() {
    auto record = getDTOAs<DTOVideoRecorder>()->getRecordedVideo();
    // The check of `getVideo` guarantees that the new window contains a video, which the code
    // below uses without a null check. An existing recording is kept.
    if (!record || !record->getVideo() || recordedVideo) return;
    recordedVideo = make<VideoContainer>(getPage(), record);
    recordedVideo->getVideo()->setRecordedVideoPath(CameraController::sharedInstance().getFilePath());
    addChild(recordedVideo, recordedVideo->getDepth());
}

// --- Playing the recording

void VideoRecorder::callbackPlayVideo() {
    Video* recording = getRecording();
    if (!recording) return;
    // If another video was loaded meanwhile, `play` would start that video. Therefore the recording is loaded
    // again.
    if (recording->isLoaded())
        recording->play();
    else
        recording->startVideo();
    // Replaces the default callback, so a recording that reaches its end is handled like a press
    // of the stop button.
    recording->setPlayerPlaybackDidFinish([this] { callbackStopVideo(); });
    setControlsState(EControlsState::Playing);
}

void VideoRecorder::callbackStopVideo() {
    // `pauseVideo` acts on whichever video is loaded, so the check protects the video of another
    // item. The recording stays loaded at time 0, and the next play can continue it without
    // loading the file again.
    if (Video* recording = getRecording(); recording && recording->isLoaded()) {
        recording->pauseVideo();
        recording->setVideoCurrentTime(0, true);
    }
    setControlsState(EControlsState::Taken);
}

// --- Deleting and saving the recording

void VideoRecorder::callbackTrash() {
    // The button that starts a recording often appears at the position of the trash button. The second tap of
    // a double tap must not start another recording.
    engine::TouchDispatcher::shared().ignoreSecondTap();
    removeRecordedVideo();
    // The delay leaves time for the window to be removed in the next frame before the camera view
    // returns.
    scheduleOnce("goToCamera", 0.1f, [this](float) { goToCamera(); });
}

void VideoRecorder::callbackSavePhotoOnGallery() {
    // Saving ends like deleting: after the call to the gallery, the recording leaves the page and
    // the camera returns.
    scheduleOnce("saveOnGallery", 0, [this](float) {
        CameraController::sharedInstance().saveVideoOnGallery();
        callbackTrash();
    });
}

/// Removes the recording in the next frame, because this function may be called from an action of the
/// recording.
void VideoRecorder::removeRecordedVideo() {
    // The field is cleared at once, so a new recording can be added. The lambda holds the old
    // window and keeps it alive until it is removed from its parent.
    if (auto old = std::exchange(recordedVideo, nullptr))
        scheduleOnce("safeDeleteRecordedVideo", 0, [old](float) { old->removeFromParent(); });
}

void VideoRecorder::goToCamera() {
    camera.loadView();
    setControlsState(EControlsState::Preview);
}

} // namespace pagemoor
