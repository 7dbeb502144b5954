#include "DTO/media/DTOVideo.h"
#include "DTO/media/DTOVideoContainer.h"
#include "DTO/widget/DTOPowerGraph.h"

namespace pagemoor {

void DTOVideoContainer::calculateShape() {
    // The points of a video have their vertical part first.
    Point size = getVideo() ? getVideo()->getDimension() : Point();
    writeCalculatedShape(nullptr, int(size.y), int(size.x), false, size.y / 2, size.x / 2);
    setDirty();
}

void DTOPowerGraph::calculateShape() {
    writeCalculatedShape(nullptr, getWidth(), getHeight(), false, 0, 0);
    setDirty();
}

} // namespace pagemoor
