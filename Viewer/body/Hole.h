#pragma once

#include "DTO/physics/DTOHole.h"
#include "Viewer/body/ImmaterialBody.h"

namespace pagemoor {

/// Swallows the bodies that come over it, and lets them out of another hole: its sender.
class Hole : public ImmaterialBody {
public:
    Hole(Ptr<DTOHole> description, PageItem& item);

    void CollidesWithObject(ImmaterialBody* other) override;

private:
    void effectHole(PageItem& fallen, PageItem& sender);
    void openExit(const Point& exit);

    Ptr<DTOHole> description;
};

} // namespace pagemoor
