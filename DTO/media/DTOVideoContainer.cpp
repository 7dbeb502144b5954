#include "DTO/media/DTOVideoContainer.h"

#include "DTO/action/DTOActionStartMovie.h"
#include "DTO/media/DTOVideo.h"

#include <algorithm>

namespace pagemoor {

void DTOVideoContainer::calculateShape() {
    // The "Dimension" of a video contains the height first, and then the width.
    Point size = getVideo() ? getVideo()->getDimension() : Point();
    writeCalculatedShape(nullptr, int(size.y), int(size.x), false, size.y / 2, size.x / 2);
    setDirty();
}

std::vector<Ptr<DTOAction>> DTOVideoContainer::copyActions(const DTOPageItem& source) {
    auto* window = dynamic_cast<const DTOVideoContainer*>(&source);
    if (window && window->getVideo() && getVideo()) getVideo()->copyActions(*window->getVideo());
    return DTOPageItemContainer::copyActions(source);
}

bool DTOVideoContainer::containsActionStartVideo() const {
    return std::ranges::any_of(getDtoActionList(), [](auto& action) {
        return action->template isInstanceOf<DTOActionStartMovie>();
    });
}

} // namespace pagemoor
