#pragma once

#include "DTO/item/DTOCamera.h"
#include "DTO/item/DTOCameraFrame.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

class Camera;

/// A place from which the camera looks at the page: what lies in this rectangle fills the screen.
class CameraFrame : public PageItem {
public:
    CameraFrame(Page& page, const Ptr<DTOCameraFrame>& dto, Camera& camera);
    /// The view moves here, and stays for a while.
    void startTransition();
    /// Sends the camera on that waits here.
    void advanceFrame();

private:
    WeakPtr<Camera> camera;
};

/// Leads the view over the page from frame to frame, as soon as the page has come. It is not seen itself.
class Camera : public PageItemContainer {
public:
    Camera(Page& page, const Ptr<DTOCamera>& dto) : PageItemContainer(page, dto, Children::Leave) {}

    /// An index without a frame ends the way.
    void goToKeyFrame(int index);
    /// To every frame of that name; where several share it, the last one stays.
    void goToKeyFrame(const std::string& frameId);
    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onShown() override;

private:
    friend class CameraFrame;
    static constexpr int nowhere = -1;

    void start();
    void onFrameReached(bool goesOn);
    void advanceKeyFrame();

    int current = nowhere;
    bool moving = false;
};

} // namespace pagemoor
