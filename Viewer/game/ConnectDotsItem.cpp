#include "Viewer/game/ConnectDotsItem.h"

#include "DTO/motion/DTOConnectDots.h"
#include "Viewer/book/Page.h"

namespace pagemoor {

ConnectDotsItem::ConnectDotsItem(Page& page, Ptr<DTOConnectDotsItem> record) : Sprite(page, record) {
    auto game = cast<DTOConnectDots>(record->getDtoTouchMove());
    if (!game || !areHiddenItemsRevealed()) return;
    addChild(dotLayer = make<engine::Node>());
    for (const auto& dotRecord : game->getDotList()) {
        dots.push_back(make<Dot>(getPage(), dotRecord));
        dotLayer->addChild(dots.back());
    }
}

void ConnectDotsItem::onEnter() {
    Sprite::onEnter();
    if (!dotLayer) return;
    auto fromPage = [&](Point p) {
        return convertToNodeSpace(getPage().convertFromItemsPointToWorldPoint(p));
    };
    const Point corner = fromPage({0, 0});
    dotLayer->setPosition(corner);
    dotLayer->setScale(fromPage({1, 0}).distance(corner));
}

std::vector<PageItem*> ConnectDotsItem::getOrderedItems() { return getPointers(dots); }

} // namespace pagemoor
