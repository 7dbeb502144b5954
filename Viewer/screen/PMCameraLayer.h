#pragma once

#include "engine/scene/ColorLayer.h"

namespace pagemoor {

using engine::Color4;
using engine::Point;
using engine::Size;

/// A layer that is seen through a virtual camera. The layer moves, scales and rotates itself so that the
/// position of the camera is in the centre of the screen.
class PMCameraLayer : public engine::ColorLayer {
public:
    PMCameraLayer(Color4 color, Size size);

    void setCurrentCamera(Point position, float zoom, float rotation);
    /// Moves the camera within `duration` seconds, waits for `hold` seconds, then calls `callback`.
    void startTransitionToCamera(Point position, float zoom, float rotation, float duration, float hold = 0,
                                 std::function<void()> callback = nullptr);
    void applyZoomBy(float factor, float duration);
    void applyPanBy(Point delta);
    void clearZoom();
    void update(float dt) override;

private:
    struct Camera {
        Point position;
        float zoom = 1, rotation = 0;
        bool operator==(const Camera&) const = default;
    };
    void updateToCamera(const Camera& camera);

    Point centre;
    Camera current, targetCamera;
    float secondsSinceTransitionStart = 0, transitionSeconds = 0, waitSecondsAfterTransition = 0;
    bool transitionRunning = false;
    std::function<void()> callbackAfterTransition;
};

} // namespace pagemoor
