#pragma once

#include "DTO/book/DTOPageAttributes.h"
#include "engine/scene/PanZoomLayer.h"

namespace pagemoor {

/// The layer that contains a page. On phones, the reader can move and zoom this layer. A pinch cancels all
/// other touches.
///
/// While the reader drags an item to an edge of the screen, the layer scrolls in the opposite direction. This
/// shows the part of the page beyond the edge.
class PMLayerPanZoom : public engine::PanZoomLayer {
public:
    /// Returns null if the page has an unknown "Zoom Type".
    static kiv::util::Ptr<PMLayerPanZoom> factoryLayer(engine::Color4 background,
                                                       const DTOPageAttributes& attributes);
    PMLayerPanZoom(engine::Color4 background, engine::Size size);

    virtual void setEnableZoom(bool enable) { zoomEnabled = enable; }
    void setEnablePan(bool enable) { panEnabled = enable; }
    void setInvertPanDirection(bool invert) { panInverted = invert; }
    bool getEnableZoom() const { return zoomEnabled; }
    virtual bool getEnablePan() const { return panEnabled && panPreventerCount == 0; }
    bool getInvertPanDirection() const { return panInverted || panInverterCount > 0; }

    /// Sets a fixed centre for `forcedZoom`, which then ignores its parameter `inLayer`. The position (0, 0)
    /// removes the fixed centre.
    void setFixedZoomCentre(engine::Point inWorld) { fixedZoomCentre = inWorld; }
    /// Zooms to `scale` in several equal steps, which together take `duration` seconds. Does nothing if
    /// another call is still zooming.
    void forcedZoom(engine::Point inLayer, int steps, float duration, float scale);
    /// Returns whether `finger` has moved the layer. If so, the touch is not a tap on an item.
    bool hasPannedLayer(const engine::Touch& finger) const;
    /// Returns how far fingers have moved the layer in total while they dragged items. The layer moves in the
    /// opposite direction of such a finger, to show the part of the page ahead of the item. The scrolling at
    /// the edges of the screen is not included.
    engine::Point getMovementDuringDrags() const { return movementDuringDrags; }

    void applyTranslation(engine::Point current, engine::Point previous) override;
    void touchesBegan(const std::vector<engine::Touch>& touches) override;
    /// Called when touches are cancelled, and also when they end.
    void touchesCancelled(const std::vector<engine::Touch>& touches) override;
    void update(float dt) override;

    /// While a finger drags an item, a `PanOverride` can prevent the layer from panning, or invert the
    /// direction of panning. `panPreventerCount` and `panInverterCount` are the numbers of `PanOverride`
    /// objects that currently do this.
    int panPreventerCount = 0, panInverterCount = 0;

protected:
    void onFingersMoved() override;

    bool zoomEnabled = true;

private:
    void updateEdgeScrollSpeed(engine::Point fingerInWorld);

    engine::Point fixedZoomCentre;
    /// The scroll speed in points per 1/60 s while an item is dragged at an edge of the screen. The layer
    /// moves in the opposite direction.
    engine::Point edgeScrollSpeed;
    int panFingerId = 0;       ///< the id of the last finger that moved the layer
    engine::Point panDistance; ///< the distance by which the finger `panFingerId` has moved the layer
    engine::Point movementDuringDrags;
    bool panEnabled = true, panInverted = false, zoomRunning = false;
};

/// A layer that the reader can zoom only with a double tap, and move only by dragging an item.
class PMLayerPanZoomDoubleTap : public PMLayerPanZoom {
public:
    PMLayerPanZoomDoubleTap(engine::Color4 background, engine::Size size);
    void setEnableZoom(bool) override {}
    /// Returns whether an item is being dragged. The direction of panning is only inverted during a drag.
    bool getEnablePan() const override { return getInvertPanDirection(); }

protected:
    void onDoubleTap(engine::Point inLayer) override;
};

} // namespace pagemoor
