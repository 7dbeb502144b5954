#include "Viewer/pm/util/CCColoredLine.h"

#include "Viewer/pm/book/ProductMonitor.h"
#include "engine/Primitives.h"

namespace pagemoor {

engine::Ptr<CCColoredLine> CCColoredLine::line(engine::Point start, engine::Point end, float width,
                                               engine::Color3 color,
                                               std::function<engine::Point()> getShift) {
    auto line = engine::make<CCColoredLine>();
    line->start = start;
    line->end = end;
    line->width = width;
    line->setColor(color);
    line->getShift = std::move(getShift);
    return line;
}

void CCColoredLine::draw(engine::Renderer& renderer, const engine::Affine& toScreen) {
    bool isDesign = ProductMonitor::Get().getIsDesign();
    engine::Point to = isDesign || !getShift ? end : end + getShift();
    engine::primitives::line(renderer, toScreen, start, to, width, getColor());
    // The editor shows a handle to pull the end by.
    if (isDesign) engine::primitives::circle(renderer, toScreen, to, 2 * width, getColor());
}

} // namespace pagemoor
