#pragma once

#include "Viewer/item/PageItem.h"
#include "engine/draw/Renderer.h"

namespace pagemoor {

/// While an object of this class exists, only the content area of an item is drawn. Outer clipping areas are
/// still respected.
class ContentClip {
public:
    /// `toScreen` converts the coordinates of the item to screen coordinates. `margin` enlarges the visible
    /// area on each side.
    ContentClip(engine::Renderer& renderer, const PageItem& item, const Affine& toScreen, float margin = 0)
        : renderer(renderer) {
        renderer.pushClip(getRect(item, toScreen, margin));
    }
    ContentClip(const ContentClip&) = delete;
    ~ContentClip() { renderer.popClip(); }

    /// Returns the visible area on the screen. If the item is rotated, this is the bounding box of the
    /// rotated area. The size depends on the zoom of the page, but not on the scale of the item.
    static Rect getRect(const PageItem& item, const Affine& toScreen, float margin);
    /// Returns whether a point in world coordinates is on the visible content of an item.
    static bool isVisibleAt(PageItem& item, Point world);

private:
    engine::Renderer& renderer;
};

} // namespace pagemoor
