#pragma once

#include "platform/android/JavaClass.h"

#include <cmath>

/// Calls to the Java side for the camera, the gallery, the microphone and videos.
namespace pagemoor {

inline constexpr JavaClass cameraJava{"org/pagemoor/lib/PMHelper", "libPMCamera"};
/// The same Java class as `cameraJava`, but for values that are read in every frame. These calls are not
/// reported to observers, because there are too many of them.
inline constexpr JavaClass unobservedCameraJava{
    .path = "org/pagemoor/lib/PMHelper", .logTag = "libPMCamera", .reportsCallsToObserver = false};

// --- Camera, gallery, documents
inline void showBehindCurrentViewJni(float x, float y) { cameraJava.call("showBehindCurrentView", x, y); }
inline void startPreviewJni() { cameraJava.call("startPreview"); }
inline void startVideoCaptureJni() { cameraJava.call("startVideoCapture"); }
inline void stopVideoCaptureJni() { cameraJava.call("stopVideoCapture"); }
inline void saveVideoOnGalleryJni() { cameraJava.call("saveVideoOnGallery"); }
inline void resetLayoutJni() { cameraJava.call("resetMainActivityLayout"); }
inline bool hasFrontAndBackCameraJni() { return cameraJava.call<bool>("hasFrontAndBackCamera"); }
inline bool hasCameraJni() { return cameraJava.call<bool>("hasCamera"); }
inline bool isFrontCameraShownJni() { return cameraJava.call<bool>("isFrontCameraShown"); }
inline void swapCameraJni() { cameraJava.call("swapCamera"); }
inline void removeCameraJni() { cameraJava.call("removeCamera"); }
inline void takePictureJni(const std::string& path) { cameraJava.call("takePicture", path); }
inline void saveImageOnGalleryJni(const std::string& path) { cameraJava.call("saveImageOnGallery", path); }
inline float getCameraOffsetYJni() { return cameraJava.call<float>("getCameraOffsetY"); }
/// Shows the view in which the app draws. Not used, because the app never hides this view.
inline void showOpenglViewJni() { cameraJava.call("showOpenglView"); }
inline void loadPDFJni(const std::string& path) { cameraJava.call("loadPDF", path); }

// --- Microphone. `initializeRecordingJni` is called when an item that can record is created, and
// `quitRecordingJni` when no item uses the microphone any more. In between, `setOutputFileJni` selects the
// file for recording and playing, and `releaseRecorderJni` closes this file. `prepareRecorderJni` is not
// used.
inline void setOutputFileJni(const std::string& path) { cameraJava.call("setOutputFile", path); }
inline void initializeRecordingJni() { cameraJava.call("initializeRecording"); }
inline void startRecordingJni() { cameraJava.call("startRecording"); }
inline void stopRecordingJni() { cameraJava.call("stopRecording"); }
inline void playRecordingJni() { cameraJava.call("playRecording"); }
inline void quitRecordingJni() { cameraJava.call("quitRecording"); }
inline void releaseRecorderJni() { cameraJava.call("releaseRecorder"); }
inline float getAvgPowerJni() { return unobservedCameraJava.call<float>("getAvgPower"); }
inline float getPeakPowerJni() { return cameraJava.call<float>("getPeakPower"); }
inline void prepareRecorderJni() { cameraJava.call("prepareRecorder"); }

// --- Video. `controller` and `view` are the id of a video. The Java side passes this id to the native
// functions.

/// Converts seconds to milliseconds. Java methods expect times in milliseconds, but return times in seconds.
inline float toMilliseconds(float seconds) { return std::round(seconds * 1000); }

inline void setVideoFilePathJni(const std::string& path) { cameraJava.call("setVideoFilePath", path); }
/// Opens the file that was set with `setVideoFilePathJni`, and shows the video behind the view of the app.
/// `seconds` is the start time. If `defaultScale` is true, the video keeps its aspect ratio.
inline void loadViewJni(bool defaultScale, float seconds, bool startPaused, std::int64_t controller) {
    cameraJava.call("loadVideoView", true, defaultScale, toMilliseconds(seconds), startPaused, controller);
}
inline void loadViewFrontJni(bool defaultScale, float seconds, bool startPaused, std::int64_t controller) {
    cameraJava.call("loadVideoViewFront", true, defaultScale, toMilliseconds(seconds), startPaused,
                    controller);
}
inline void setCurrentVideoViewJni(std::int64_t view) { cameraJava.call("setCurrentVideoView", view); }
inline void setDefaultScaleModeJni(bool on) { cameraJava.call("setDefaultScaleMode", on); }
/// Sets the size of the video before it is scaled, in pixels.
inline void setOriginalVideoDimensionsJni(float width, float height) {
    cameraJava.call("setOriginalVideoDimensions", width, height);
}
/// Sets the area of the video on the screen. For a video in full-screen mode, the next two functions are used
/// instead.
inline void setVideoRectJni(float x, float y, float width, float height) {
    cameraJava.call("setVideoRect", x, y, width, height);
}
inline void setVideoPositionJni(int x, int y) { cameraJava.call("setVideoPosition", x, y); }
inline void setVideoDimensionJni(int width, int height) {
    cameraJava.call("setVideoDimension", width, height);
}
inline void setFullScreenVideoJni(bool on) { cameraJava.call("setFullscreenVideo", on); }
inline bool isFullScreenVideoJni() { return cameraJava.call<bool>("isFullscreenVideo"); }
inline void playVideoJni() { cameraJava.call("playVideo"); }
inline void pauseVideoJni() { cameraJava.call("pauseVideo"); }
inline void resumeVideoJni() { cameraJava.call("resumeVideo"); }
inline void pauseOrResumeVideoJni(bool pause) { cameraJava.call("pauseOrResumeVideo", pause); }
inline void stopVideoJni() { cameraJava.call("stopVideo"); }
inline bool isPausedVideoJni() { return unobservedCameraJava.call<bool>("isPausedVideo"); }
inline bool isPlayingVideoJni() { return unobservedCameraJava.call<bool>("isPlayingVideo"); }
inline float getVideoDurationJni() { return unobservedCameraJava.call<float>("getVideoDuration"); }
inline float getVideoCurrentTimeJni() { return unobservedCameraJava.call<float>("getCurrentTime"); }
inline void setVideoCurrentTimeJni(float seconds, bool pause) {
    cameraJava.call("setVideoCurrentTime", toMilliseconds(seconds), pause);
}
inline float getVolumeJni() { return cameraJava.call<float>("getVolume"); }
inline void setVolumeJni(float volume) { cameraJava.call("setVolume", volume); }

// --- Functions that the app does not use
inline void maximizeVideoJni() { cameraJava.call("maximizeVideo"); }
inline void minimizeVideoJni() { cameraJava.call("minimizeVideo"); }
inline void setScaleAndRotationJni(float scale, float rotation) {
    cameraJava.call("setScaleAndRotation", scale, rotation);
}
inline void setVideoLoopVideoJni() { cameraJava.call("setVideoLoop", true); }

} // namespace pagemoor
