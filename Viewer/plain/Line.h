#pragma once

#include "DTO/item/DTOLine.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// A line on the page. If it has a "Reference Id", the end of the line moves together with the item that has
/// this id.
class Line : public PageItem {
public:
    Line(Page& page, Ptr<DTOLine> record);

    void onEnter() override;
    void draw(engine::Renderer& renderer, const Affine& toScreen) override;

private:
    Point getReferenceItemPosition() const;

    Point origin, destination;
    Point initialReferenceItemPosition;
};

} // namespace pagemoor
