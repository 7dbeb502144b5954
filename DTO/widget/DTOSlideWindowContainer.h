#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Holds several sliding windows, of which one is open. They are apart from its items; a window that is added
/// to the items, or removed from them, finds its list.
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

protected:
    Records& listFor(Records& list, const DTO* record) override;
};

} // namespace pagemoor
