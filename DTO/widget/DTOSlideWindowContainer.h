#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A container with slide windows, of which at most one is open. The windows are stored in their own list. A
/// window that is added to "Items" or removed from them is instead added to that list or removed from it.
class DTOSlideWindowContainer : public DTOPageItemContainer {
    RECORD(DTOSlideWindowContainer, DTOPageItemContainer, "Slide Window Container")
    FIELD(int, CurrentSlideIndex, "Current Slide Window Index", -1)
    LIST(DTOSlideWindow, SlideWindowsItens, "Slide Windows")
    FIELD(bool, AddWindowsToPage, "Add Windows To Page", true)

public:
    /// Returns the items, followed by the windows.
    std::vector<Ptr<DTOPageItem>> getAppendItems() const;
    /// Replaces the windows by those in the list, and the other items by the other items in the list. If the
    /// list contains no windows, the container keeps its windows. The same applies to the other items.
    void setAppendItems(const std::vector<Ptr<DTOPageItem>>& items);

protected:
    Records& getListFor(Records& list, const DTO* record) override;
};

} // namespace pagemoor
