#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

/// A row of buttons for an episode, which is a video with pauses. Each button leads to one of the pauses.
class DTOSerialetNavigation : public DTOItemGroup {
    RECORD(DTOSerialetNavigation, DTOItemGroup, "Serialet Navigation")
    OWNED(DTOPMScrollContainer, Scroll, "Scroll")
    ID_OF(DTOPageItem, Serialet, "Serialet Id")
    OWNED(DTOItemGroup, NavigationItems, "Navigation Items")
    FIELD(int, SpaceBetweenIcons, "Space Between Icons", 50)
    NEEDS("Scroll")

public:
    void clearNavigationItems() { truncateNavigationItems(0); }
    void truncateNavigationItems(int count);
};

} // namespace pagemoor
