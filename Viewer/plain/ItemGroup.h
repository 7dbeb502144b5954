#pragma once

#include "DTO/item/DTOClippingArea.h"
#include "Viewer/plain/PageItemContainer.h"

#include <optional>

namespace pagemoor {

/// Items that belong together, as large as they are.
class ItemGroup : public PageItemContainer {
public:
    ItemGroup(Page& page, Ptr<DTOItemGroup> dto, Children children = Children::Build);

    /// Fits the size and the box that fingers hit to where the children are now.
    void recalculateShape();
    /// As if it had just been built, for makers who move what lies in it.
    void layOutAnew();
    void onEnter() override;

private:
    /// Around the children, seen from the anchor.
    Rect getAdjustedRect() const;

    std::optional<Point> origin; ///< of what the children's places are counted from, seen from the corner
};

/// Shows its items, and lets them be touched, only inside a rectangle.
class ClippingArea : public ItemGroup, public ClippingOwner {
public:
    ClippingArea(Page& page, Ptr<DTOClippingArea> dto);

    bool checkIfIsInsideVisibleArea(Point world) override;
    void onEnter() override { PageItemContainer::onEnter(); }
    void visit(engine::Renderer& renderer, const Affine& parent) override;
};

} // namespace pagemoor
