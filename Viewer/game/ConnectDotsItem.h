#pragma once

#include "DTO/game/DTOConnectDotsItem.h"
#include "Viewer/game/Dot.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A picture to draw on from dot to dot. What a reader's finger does belongs to its touch behaviour, which
/// has dots of its own; only makers of books see them as items.
class ConnectDotsItem : public Sprite {
public:
    ConnectDotsItem(Page& page, Ptr<DTOConnectDotsItem> dto);
    std::vector<PageItem*> getOrderedItems() override;
    void onEnter() override;

private:
    std::vector<Ptr<Dot>> dots;
    Ptr<engine::Node> dotLayer; ///< in it, places are places on the page, as dots have them
};

} // namespace pagemoor
