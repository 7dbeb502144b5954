#include "Viewer/item/ContentClip.h"

#include "Viewer/item/Shape.h"

namespace pagemoor {

bool ContentClip::shows(PageItem& item, Point world) {
    Point p = item.convertToNodeSpaceAR(world);
    return item.createTemporaryShape()->collides(p.x, p.y) &&
           (!item.isInsideClipping() || item.isTouchOnVisibleArea(world));
}

} // namespace pagemoor
