#include "DTO/media/DTOVideoContainer.h"

#include "DTO/action/DTOAction.h"
#include "DTO/media/DTOVideo.h"

namespace pagemoor {

std::vector<Ptr<DTOAction>> DTOVideoContainer::copyActions(const DTOPageItem& source) {
    auto* window = dynamic_cast<const DTOVideoContainer*>(&source);
    if (window && window->getVideo() && getVideo()) getVideo()->copyActions(*window->getVideo());
    return DTOPageItemContainer::copyActions(source);
}

} // namespace pagemoor
