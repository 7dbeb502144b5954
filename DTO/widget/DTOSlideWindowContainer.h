#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Holds several sliding windows, of which one is open.
class DTOSlideWindowContainer : public DTOPageItemContainer {
    RECORD(DTOSlideWindowContainer, DTOPageItemContainer, "Slide Window Container")
    FIELD(int, CurrentSlideIndex, "Current Slide Window Index", -1)
    LIST(DTOSlideWindow, SlideWindowsItens, "Slide Windows")
    FIELD(bool, AddWindowsToPage, "Add Windows To Page", true)

public:
    /// The items, then the windows.
    std::vector<Ptr<DTOPageItem>> getAppendItems() const;
    /// A list of both; one that has none of a kind leaves the container those it has.
    void setAppendItems(const std::vector<Ptr<DTOPageItem>>& items);
};

} // namespace pagemoor
