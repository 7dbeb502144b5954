#include "DTO/media/DTOSerialetNavigation.h"

namespace pagemoor {

void DTOSerialetNavigation::truncateNavigationItems(int count) {
    auto group = getNavigationItems();
    auto items = group ? group->getItems() : std::vector<Ptr<DTOPageItem>>();
    for (std::size_t i = std::size_t(count); i < items.size(); ++i) group->removeFromItems(items[i].get());
}

} // namespace pagemoor
