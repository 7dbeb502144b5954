#pragma once

#include "DTO/widget/DTOPMPopupWindow.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/popup/IPopupItem.h"

namespace pagemoor {

class PMPopup;

/// A window of a popup. Besides its items, it has a button that closes the popup, and buttons that show other
/// windows of the popup.
class PMPopupWindow : public PageItemContainer, public HidingOwner {
public:
    PMPopupWindow(Page& page, Ptr<DTOPMPopupWindow> record, PMPopup& popup,
                  ItemCreation children = ItemCreation::InConstructor);

    /// Returns null if the popup no longer exists.
    PMPopup* getPopup() const { return popup.get(); }
    bool hidesItem(const PageItem&) const override { return !isVisible(); }
    void changeCurrentPopup(int index);
    /// Returns the items in the window that are derived from `IPopupItem`, except those in closed inner
    /// popups. Inner items come before the items that contain them.
    std::vector<Ptr<engine::Node>> getPopupItems() const;

    // --- Opacity of all items in the window
    void setVisibleItems(std::uint8_t opacity, float duration);
    /// Saves the current opacity of all items for `restoreOpacityItems`.
    void initOriginalOpacity();
    void restoreOpacityItems(float duration);

    // --- Called by the popup
    virtual void openWindow();
    virtual void openedWindow();
    void changedWindow();
    virtual void closeWindow();
    virtual void closedWindow();
    virtual void restoreToOriginal();

    void pause() override {} ///< the window and its popup continue to work while the page is paused
    /// Claims touches on the background of the window, so that they do not reach the items behind the window.
    bool pageitemOnTouchBegan(Point point) override;
    std::vector<PageItem*> getOrderedItems() override;

private:
    void notifyItems(void (IPopupItem::*event)());

    WeakPtr<PMPopup> popup;
    Ptr<PageItem> cancelButton;
    std::vector<std::pair<WeakPtr<engine::Node>, std::uint8_t>> originalOpacities;
};

} // namespace pagemoor
