#pragma once

#include "DTO/item/DTOLine.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// A line on the page. Its far end may follow another item, as a lead follows a dog.
class Line : public PageItem {
public:
    Line(Page& page, Ptr<DTOLine> dto);

    void onEnter() override;
    void draw(engine::Renderer& renderer, const Affine& toScreen) override;

private:
    Point getReferencePosition() const;

    Point origin, destination;
    Point referenceStart;
};

} // namespace pagemoor
