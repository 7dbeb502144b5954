#pragma once

#include "DTO/widget/DTOPMPopupContainer.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

class PMPopupDelegate;

/// A group of buttons with popups. Only one of the popups is open at a time.
class PMPopupContainer : public PageItem {
public:
    PMPopupContainer(Page& page, Ptr<DTOPMPopupContainer> record);

    /// Closes all open popups. Returns whether a popup was open.
    bool checkStatusPopup();
    /// Draws a button and its popup in front of the other buttons. Also draws this container with all its
    /// buttons in front of the siblings of the container.
    void bringToFront(PMPopupDelegate& popupDelegate);
    void restoreDrawingOrder(PMPopupDelegate& popupDelegate);
    std::vector<PageItem*> getOrderedItems() override;

private:
    bool hasOpenPopup() const;
    void reorder(int depth);

    std::vector<Ptr<PMPopupDelegate>> popupDelegates;
};

} // namespace pagemoor
