#pragma once

#include "utility/Ptr.h"

namespace pagemoor {

class PMLayerPanZoom;
class PageItem;

/// Changes how the page reacts to fingers while a finger moves an item. The page can stay at its position,
/// move in the opposite direction, or ignore fingers that only rest on the screen. The destructor ends all
/// effects.
class PanOverride {
public:
    /// The object affects the page that contains `owner`.
    explicit PanOverride(const PageItem& owner) : owner(owner) {}
    PanOverride(const PanOverride&) = delete;
    PanOverride& operator=(const PanOverride&) = delete;
    ~PanOverride() { restorePanning(); }

    /// Keeps the page at its position.
    void preventPanning();
    /// Moves the page in the opposite direction of the finger. If the reader drags an item to an edge of the
    /// screen, the part of the page beyond the edge appears.
    void invertPanning();
    /// If another finger rests on the screen, prevents the page from zooming until the touch of the item
    /// ends. Must be called when the finger begins to drag the item. Further calls have no effect.
    void ignoreRestingFingers();
    /// Ends all effects of this object.
    void restorePanning();

private:
    /// Returns null if the page cannot be moved.
    PMLayerPanZoom* findLayer();

    const PageItem& owner;

    kiv::util::WeakPtr<PMLayerPanZoom> layer;
    bool panningPrevented = false, panningInverted = false, restingFingersIgnored = false;
};

} // namespace pagemoor
