#pragma once

#include "DTO/media/DTOVideoRecorder.h"
#include "DTO/media/DTOVideoRecorderControls.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/media/CameraControls.h"
#include "Viewer/media/CameraItem.h"
#include "Viewer/media/CameraView.h"
#include "Viewer/media/VideoContainer.h"

#include <optional>

namespace pagemoor {

class VideoRecorderControls : public CameraControls {
public:
    VideoRecorderControls(Page& page, Ptr<DTOVideoRecorderControls> record, bool hasFrontAndBackCamera);
    void setControlsState(EControlsState state) override;
    void setActive(bool active) override;

private:
    Ptr<SimpleButton> stopRecordingButton, playVideoButton, stopVideoButton;
};

/// An item that lets the reader record a video with the camera, and play the recording in the same position.
class VideoRecorder : public CameraItem, public IHasCameraControls, public PMEventListener {
public:
    VideoRecorder(Page& page, Ptr<DTOVideoRecorder> record);

    // --- Callbacks of the buttons
    void callbackTakePhoto() override; ///< starts to record a video after a few seconds
    void callbackStopRecording();
    void callbackPlayVideo();
    void callbackStopVideo();
    void callbackTrash() override;
    void callbackSavePhotoOnGallery() override;
    void callbackSendEmail() override {}

    /// If the device is muted, runs the "Action On Device Mute", which can warn the reader.
    void onDeviceIsMuteResponse(bool muted) override;
    std::vector<PageItem*> getOrderedItems() override;

protected:
    void startCamera(Page& page) override;
    void stopCamera() override;
    bool hasPhotoOrVideo() const override { return getRecording(); }

private:
    void setIndicatorVisible(bool visible);
    void startVideoCapture();
    void callbackCaptureVideoDidFinish();
    void addRecordedVideo();
    void removeRecordedVideo();
    void goToCamera();
    void setControlsState(EControlsState state);
    Video* getRecording() const { return recordedVideo ? recordedVideo->getVideo() : nullptr; }

    CameraView camera{EMediaType::Video};
    Ptr<PageItem> background;
    Ptr<VideoRecorderControls> controls;
    Ptr<VideoContainer> recordedVideo;
    std::optional<bool> deviceIsMute; ///< no value until the device has answered
    /// whether the activity indicator is visible
    bool indicatorVisible = false;
    bool filming = false;
};

} // namespace pagemoor
