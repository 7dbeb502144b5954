#include "DTO/media/DTOVideoContainer.h"

#include "DTO/action/DTOActionStartMovie.h"
#include "DTO/media/DTOVideo.h"

#include <algorithm>

namespace pagemoor {

std::vector<Ptr<DTOAction>> DTOVideoContainer::copyActions(const DTOPageItem& source) {
    auto* window = dynamic_cast<const DTOVideoContainer*>(&source);
    if (window && window->getVideo() && getVideo()) getVideo()->copyActions(*window->getVideo());
    return DTOPageItemContainer::copyActions(source);
}

bool DTOVideoContainer::containsActionStartVideo() const {
    return std::ranges::any_of(getDtoActionList(),
                               [](auto& action) { return action->template is<DTOActionStartMovie>(); });
}

} // namespace pagemoor
