#pragma once

#include "Viewer/item/PageItem.h"
#include "engine/draw/Renderer.h"

namespace pagemoor {

/// While it lives, drawing shows only what lies on an item's content, and within the clips around it.
class ContentClip {
public:
    /// `toScreen` leads from the item's space; `margin` is how far its children show beyond it.
    ContentClip(engine::Renderer& renderer, const PageItem& item, const Affine& toScreen, float margin = 0)
        : renderer(renderer) {
        renderer.pushClip(getRect(item, toScreen, margin));
    }
    ContentClip(const ContentClip&) = delete;
    ~ContentClip() { renderer.popClip(); }

    /// The clip turns with the item, but grows only with the page.
    static Rect getRect(const PageItem& item, const Affine& toScreen, float margin);
    /// Whether a finger there touches what is shown.
    static bool shows(PageItem& item, Point world);

private:
    engine::Renderer& renderer;
};

} // namespace pagemoor
