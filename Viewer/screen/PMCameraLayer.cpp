#include "Viewer/screen/PMCameraLayer.h"

namespace pagemoor {

PMCameraLayer::PMCameraLayer(Color4 color, Size size)
    : ColorLayer(color, size), centre{size.width / 2, size.height / 2} {
    setIgnoresAnchorForPosition(false);
    setAnchorPoint({0, 0});
    current.position = targetCamera.position = centre;
    scheduleFrameUpdates();
}

/// Uses the camera position as the anchor point, because the layer must be scaled and rotated around this
/// position.
void PMCameraLayer::updateToCamera(const Camera& camera) {
    Size size = getContentSize();
    if (size.isEmpty()) return;
    setAnchorPoint({camera.position.x / size.width, camera.position.y / size.height});
    setPosition(centre);
    setScale(camera.zoom);
    setRotation(camera.rotation);
}

void PMCameraLayer::setCurrentCamera(Point position, float zoom, float rotation) {
    Camera camera{position, zoom, rotation};
    // During a transition, the layer must be updated even if `camera` equals `current`.
    if (camera == current && !transitionRunning) return;
    updateToCamera(camera);
    current = targetCamera = camera;
}

void PMCameraLayer::startTransitionToCamera(Point position, float zoom, float rotation, float duration,
                                            float hold, std::function<void()> callback) {
    targetCamera = {position, zoom, rotation};
    transitionSeconds = duration;
    waitSecondsAfterTransition = hold;
    callbackAfterTransition = std::move(callback);
    secondsSinceTransitionStart = 0;
    transitionRunning = true;
    if (transitionSeconds == 0) setCurrentCamera(position, zoom, rotation);
}

void PMCameraLayer::applyZoomBy(float factor, float duration) {
    startTransitionToCamera(targetCamera.position, targetCamera.zoom * factor, targetCamera.rotation,
                            duration);
}

void PMCameraLayer::applyPanBy(Point delta) {
    setCurrentCamera(targetCamera.position + delta, targetCamera.zoom, targetCamera.rotation);
}

void PMCameraLayer::clearZoom() { setCurrentCamera(current.position, 1, 0); }

void PMCameraLayer::update(float dt) {
    if (!transitionRunning || dt == 0) return;
    secondsSinceTransitionStart += dt;
    if (secondsSinceTransitionStart > transitionSeconds) {
        setCurrentCamera(targetCamera.position, targetCamera.zoom, targetCamera.rotation);
        if (secondsSinceTransitionStart <= transitionSeconds + waitSecondsAfterTransition) return;
        transitionRunning = false;
        if (callbackAfterTransition) std::exchange(callbackAfterTransition, nullptr)();
        return;
    }
    // The zoom is multiplied by the same factor in each second, because this looks smoother than equal steps.
    float t = std::min(secondsSinceTransitionStart / transitionSeconds, 1.0f);
    updateToCamera({current.position + (targetCamera.position - current.position) * t,
                    current.zoom * std::pow(targetCamera.zoom / current.zoom, t),
                    current.rotation + (targetCamera.rotation - current.rotation) * t});
}

} // namespace pagemoor
