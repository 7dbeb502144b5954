#include "Viewer/game/Dot.h"

namespace pagemoor {

Dot::Dot(Page& page, Ptr<DTODot> record)
    : PageItem(page, record), circle{getPosition(), record->getCircleRadius()},
      actionOnDotConnected(record->getActionOnDotConnected()) {
    setContentSize({2 * circle.radius, 2 * circle.radius});
}

} // namespace pagemoor
