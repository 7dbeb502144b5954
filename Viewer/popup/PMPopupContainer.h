#pragma once

#include "DTO/widget/DTOPMPopupContainer.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

class PMPopupDelegate;

/// A group of buttons with popups, of which one is open at a time.
class PMPopupContainer : public PageItem {
public:
    PMPopupContainer(Page& page, Ptr<DTOPMPopupContainer> dto);

    /// Closes what is open; answers whether something was.
    bool checkStatusPopup();
    /// An open popup lies above the other buttons, and above the rest of the page.
    void bringToFront(PMPopupDelegate& opener);
    void putBack(PMPopupDelegate& opener);
    std::vector<PageItem*> getOrderedItems() override;

private:
    bool hasOpenPopup() const;
    void reorder(int depth);

    std::vector<Ptr<PMPopupDelegate>> openers;
};

} // namespace pagemoor
