#pragma once

#include "DTO/game/DTOConnectDotsItem.h"
#include "Viewer/game/Dot.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A picture on which the reader draws lines from dot to dot. The touch behaviour `ConnectDots` implements
/// the game and contains its dots. In design mode, this item also adds the dots to the page, so that book
/// authors can select them.
class ConnectDotsItem : public Sprite {
public:
    ConnectDotsItem(Page& page, Ptr<DTOConnectDotsItem> record);
    std::vector<PageItem*> getOrderedItems() override;
    void onEnter() override;

private:
    std::vector<Ptr<Dot>> dots;
    /// the parent of the dots; it is moved and scaled so that the dots appear at their positions on the page
    Ptr<engine::Node> dotLayer;
};

} // namespace pagemoor
