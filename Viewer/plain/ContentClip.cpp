#include "Viewer/plain/ContentClip.h"

#include "Viewer/item/Shape.h"

namespace pagemoor {

Rect ContentClip::getRect(const PageItem& item, const Affine& toScreen, float margin) {
    constexpr float flat = 1e-6f;
    const auto [a, b, c, d, x, y] = toScreen;
    const float right = std::max(std::hypot(a, b), flat), up = std::max(std::hypot(c, d), flat);
    const Size size = item.getContentSize();
    const Size whole =
        Size{size.width + 2 * margin, size.height + 2 * margin} * item.getCameraAndZoomCompensation();
    return Affine{a / right, b / right, c / up, d / up, x, y}({{-margin, -margin}, whole});
}

bool ContentClip::isVisibleAt(PageItem& item, Point world) {
    Point p = item.convertWorldToAnchorOffset(world);
    return item.createTemporaryShape()->collides(p.x, p.y) &&
           (!item.isInsideClipping() || item.isTouchOnVisibleArea(world));
}

} // namespace pagemoor
