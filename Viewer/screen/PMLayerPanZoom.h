#pragma once

#include "DTO/book/DTOPageAttributes.h"
#include "engine/scene/PanZoomLayer.h"

namespace pagemoor {

/// The layer of a page that the reader may move and zoom, on small screens. A pinch ends every other touch.
///
/// While an item is dragged the layer goes the other way: a finger at the border of the screen shows what
/// lies beyond it.
class PMLayerPanZoom : public engine::PanZoomLayer {
public:
    /// Null for a kind of zoom that does not exist.
    static kiv::util::Ptr<PMLayerPanZoom> factoryLayer(engine::Color4 background,
                                                       const DTOPageAttributes& attributes);
    PMLayerPanZoom(engine::Color4 background, engine::Size size);

    virtual void setEnableZoom(bool enable) { zoomEnabled = enable; }
    void setEnablePan(bool enable) { panEnabled = enable; }
    void setInvertPanDirection(bool invert) { panInverted = invert; }
    bool getEnableZoom() const { return zoomEnabled; }
    virtual bool getEnablePan() const { return panEnabled && stops == 0; }
    bool getInvertPanDirection() const { return panInverted || inversions > 0; }

    /// Where scripted zooms go, whatever they ask for; (0, 0) for none.
    void setZoomPoint(engine::Point inWorld) { zoomPoint = inWorld; }
    /// Zooms to a scale in equal steps. Ignored while another zoom runs.
    void forcedZoom(engine::Point inLayer, int steps, float duration, float scale);
    /// The finger has moved the page along. It meant no tap on what lies below it.
    bool hasFollowed(const engine::Touch& finger) const;

    void applyTranslation(engine::Point current, engine::Point previous) override;
    void touchesBegan(const std::vector<engine::Touch>& touches) override;
    /// Is also called by `touchesEnded` of the base class.
    void touchesCancelled(const std::vector<engine::Touch>& touches) override;
    void update(float dt) override;

    /// How many fingers stop it just now, and how many invert it. `PanHold` counts them.
    int stops = 0, inversions = 0;

protected:
    void onFingersMoved() override;

    bool zoomEnabled = true;

private:
    void findBorder(engine::Point inWorld);

    engine::Point zoomPoint;
    engine::Point borderPan; ///< how the layer goes in each frame while a drag rests on a border
    int finger = 0;          ///< the last one that moved the layer
    engine::Point followed;  ///< how far the layer went with it
    bool panEnabled = true, panInverted = false, zoomRunning = false;
};

/// Zooms by a double tap alone, and pans only while an item is dragged.
class PMLayerPanZoomDoubleTap : public PMLayerPanZoom {
public:
    PMLayerPanZoomDoubleTap(engine::Color4 background, engine::Size size);
    void setEnableZoom(bool) override {}
    bool getEnablePan() const override { return getInvertPanDirection(); }

protected:
    void onDoubleTap(engine::Point inLayer) override;
};

} // namespace pagemoor
