/*
 * Shows the dots of a connect-the-dots game as child items, but only in design mode. The
 * constructor makes them from the game's description, in the order of its list, and
 * getOrderedItems hands them out in that order.
 */
#include "Viewer/pm/book/page/item/game/ConnectDotsItem.h"

#include "DTO/motion/DTOConnectDots.h"
#include "Viewer/pm/book/ProductMonitor.h"

namespace pagemoor {

ConnectDotsItem::ConnectDotsItem(Ptr<DTOConnectDotsItem> dto) : Sprite(dto) {
    auto game = cast<DTOConnectDots>(dto->getDtoTouchMove());
    // Outside design the list stays empty, and so does what getOrderedItems returns.
    if (!game || !ProductMonitor::Get().getIsDesign()) return;
    for (const auto& description : game->getDotList()) {
        dots.push_back(Dot::dotWithDTO(description));
        addChild(dots.back());
    }
}

std::vector<PageItem*> ConnectDotsItem::getOrderedItems() {
    std::vector<PageItem*> ordered;
    for (const auto& dot : dots) ordered.push_back(dot.get());
    return ordered;
}

} // namespace pagemoor
