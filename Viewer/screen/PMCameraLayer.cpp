#include "Viewer/screen/PMCameraLayer.h"

namespace pagemoor {

PMCameraLayer::PMCameraLayer(Color4 color, Size size)
    : ColorLayer(color, size), centre{size.width / 2, size.height / 2} {
    setIgnoresAnchorForPosition(false);
    setAnchorPoint({0, 0});
    current.position = target.position = centre;
    scheduleUpdate();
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
    if (camera == current && !running) return;
    updateToCamera(camera);
    current = target = camera;
}

void PMCameraLayer::startTransitionToCamera(Point position, float zoom, float rotation, float seconds,
                                            float stay, std::function<void()> whenDone) {
    target = {position, zoom, rotation};
    duration = seconds;
    hold = stay;
    callback = std::move(whenDone);
    elapsed = 0;
    running = true;
    if (duration == 0) setCurrentCamera(position, zoom, rotation);
}

void PMCameraLayer::applyZoomBy(float factor, float seconds) {
    startTransitionToCamera(target.position, target.zoom * factor, target.rotation, seconds);
}

void PMCameraLayer::applyPanBy(Point delta) {
    setCurrentCamera(target.position + delta, target.zoom, target.rotation);
}

void PMCameraLayer::clearZoom() { setCurrentCamera(current.position, 1, 0); }

void PMCameraLayer::update(float dt) {
    if (!running || dt == 0) return;
    elapsed += dt;
    if (elapsed > duration) {
        setCurrentCamera(target.position, target.zoom, target.rotation);
        if (elapsed <= duration + hold) return;
        running = false;
        if (callback) std::exchange(callback, nullptr)();
        return;
    }
    // The zoom is multiplied by the same factor in each second, because this looks smoother than equal steps.
    float t = std::min(elapsed / duration, 1.0f);
    updateToCamera({current.position + (target.position - current.position) * t,
                    current.zoom * std::pow(target.zoom / current.zoom, t),
                    current.rotation + (target.rotation - current.rotation) * t});
}

} // namespace pagemoor
