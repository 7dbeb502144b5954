#include "Viewer/game/Dot.h"

namespace pagemoor {

Dot::Dot(Page& page, Ptr<DTODot> description)
    : PageItem(page, description), circle{getPosition(), description->getCircleRadius()},
      actionOnDotConnected(description->getActionOnDotConnected()) {
    setContentSize({2 * circle.radius, 2 * circle.radius});
}

} // namespace pagemoor
