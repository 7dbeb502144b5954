#pragma once

#include "utility/Ptr.h"

namespace pagemoor {

class PMLayerPanZoom;
class PageItem;

/// Keeps the page from following a finger that moves something else, until it is released or dies with what
/// the finger was on.
class PanHold {
public:
    /// For something on the page of that item.
    explicit PanHold(const PageItem& owner) : owner(owner) {}
    PanHold(const PanHold&) = delete;
    PanHold& operator=(const PanHold&) = delete;
    ~PanHold() { release(); }

    /// The page stays where it is.
    void stopPan();
    /// The page goes against the finger, and shows what lies beyond the border that it rests on.
    void invertPan();
    void release();

private:
    /// Null on a page that stays where it is anyway.
    PMLayerPanZoom* take();

    const PageItem& owner;

    kiv::util::WeakPtr<PMLayerPanZoom> layer;
    bool stopped = false, inverted = false;
};

} // namespace pagemoor
