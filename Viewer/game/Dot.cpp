#include "Viewer/game/Dot.h"

namespace pagemoor {

Dot::Dot(Ptr<DTODot> description)
    : PageItem(description), circle{getPosition(), description->getCircleRadius()},
      actionOnDotConnected(description->getActionOnDotConnected()) {
    setContentSize({2 * circle.radius, 2 * circle.radius});
}

} // namespace pagemoor
