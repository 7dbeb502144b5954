#pragma once

#include "DTO/item/DTOCamera.h"
#include "DTO/item/DTOCameraFrame.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

class Camera;

/// A key frame of the camera: a rectangle on the page that fills the screen when the camera has reached it.
class CameraFrame : public PageItem {
public:
    CameraFrame(Page& page, const Ptr<DTOCameraFrame>& record, Camera& camera);
    /// Moves the camera to this key frame.
    void startTransition();
    /// If the camera is waiting at this key frame, moves the camera to the next key frame.
    void advanceFrame();

private:
    WeakPtr<Camera> camera;
};

/// Moves the visible part of the page from one key frame to the next. The movement begins when the page is
/// shown, or when the block that contains the camera is shown. The camera itself is invisible.
class Camera : public PageItemContainer {
public:
    Camera(Page& page, const Ptr<DTOCamera>& record);

    /// Moves the camera to a key frame. If the key frame does not exist, the movement from key frame to key
    /// frame ends.
    void goToKeyFrame(int index);
    /// Moves the camera to the key frame with this id. If several key frames have this id, the last one is
    /// used.
    void goToKeyFrame(const std::string& frameId);
    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onBlockShown() override;

private:
    friend class CameraFrame;
    static constexpr int invalidKeyFrameIndex = -1;

    void start();
    void onKeyFrameReached(bool movesToNextKeyFrame);
    void advanceKeyFrame();

    int currentKeyFrameIndex = invalidKeyFrameIndex;
    bool moving = false;
};

} // namespace pagemoor
