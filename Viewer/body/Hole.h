#pragma once

#include "DTO/physics/DTOHole.h"
#include "Viewer/body/ImmaterialBody.h"

namespace pagemoor {

/// A hole. If the centre of a body is inside the hole, the body disappears in it, and comes out of the item
/// "Sender Hole".
class Hole : public ImmaterialBody {
public:
    Hole(Ptr<DTOHole> record, PageItem& item);

    void CollidesWithObject(ImmaterialBody* other) override;

private:
    void effectHole(PageItem& fallenItem, PageItem& exitItem);
    void showExitEffect(const Point& exitInWorld);

    Ptr<DTOHole> record;
};

} // namespace pagemoor
