#include "Viewer/plain/Line.h"

#include "Viewer/book/Page.h"
#include "Viewer/item/Shape.h"
#include "engine/draw/Primitives.h"

namespace pagemoor {

Line::Line(Page& page, Ptr<DTOLine> record)
    : PageItem(page, record), origin{record->getXOrigin(), record->getYOrigin()},
      destination{record->getXDestination(), record->getYDestination()} {
    // Thin lines have a larger touch area, so that the reader can touch them.
    constexpr float thinnest = 10;
    setContentSize({std::max(std::abs(destination.x - origin.x), thinnest),
                    std::max(std::abs(destination.y - origin.y), thinnest)});
}

void Line::onEnter() {
    PageItem::onEnter();
    initialReferenceItemPosition = getReferenceItemPosition();
    // Centre the touch area on the line, because the line can lead in any direction from the item's position.
    if (auto* box = dynamic_cast<ShapeBoundingBox*>(getShape()))
        box->setBox(getContentSize(), (destination - origin) / 2 - getAnchorPointInPoints());
}

Point Line::getReferenceItemPosition() const {
    auto* reference = findItem(getDTOAs<DTOLine>()->getReferenceId());
    return reference ? reference->getPosition() : Point();
}

void Line::draw(engine::Renderer& renderer, const Affine& toScreen) {
    auto record = getDTOAs<DTOLine>();
    const float width = record->getWidth();
    engine::Color4 color = record->getLineColor();
    color.a = std::uint8_t(color.a * Node::getOpacity() / 255);
    // In design mode, the line does not follow the reference item, because authors must see the end of the
    // line at the position that is stored in the record.
    const Point end = isPlaybackDisabled()
                          ? destination
                          : destination + getReferenceItemPosition() - initialReferenceItemPosition;
    engine::primitives::drawLine(renderer, toScreen, origin, end, width, color);
}

} // namespace pagemoor
