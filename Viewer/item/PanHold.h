#pragma once

#include "utility/Ptr.h"

namespace pagemoor {

class PMLayerPanZoom;
class PageItem;

/// Prevents the page from moving with a finger, or inverts this movement, while the finger moves something
/// else. The destructor ends the effect.
class PanHold {
public:
    /// The object changes the movement of the page that contains `owner`.
    explicit PanHold(const PageItem& owner) : owner(owner) {}
    PanHold(const PanHold&) = delete;
    PanHold& operator=(const PanHold&) = delete;
    ~PanHold() { release(); }

    /// Keeps the page at its position.
    void stopPan();
    /// Moves the page in the opposite direction of the finger. If the reader drags an item to an edge of the
    /// screen, the part of the page beyond the edge appears.
    void invertPan();
    void release();

private:
    /// Returns null if the page cannot be moved.
    PMLayerPanZoom* take();

    const PageItem& owner;

    kiv::util::WeakPtr<PMLayerPanZoom> layer;
    bool stopped = false, inverted = false;
};

} // namespace pagemoor
