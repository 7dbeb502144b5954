#pragma once

#include "DTO/widget/DTOPMPopupWindow.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/popup/IPopupItem.h"

namespace pagemoor {

class PMPopup;

/// One of the panels that a popup can show, with its items, a button that closes the popup, and others that
/// lead to its other windows.
class PMPopupWindow : public PageItemContainer, public HidingOwner {
public:
    PMPopupWindow(Page& page, Ptr<DTOPMPopupWindow> dto, PMPopup& popup, Children children = Children::Build);

    /// Null when the window has outlived its popup.
    PMPopup* getPopup() const { return popup.get(); }
    bool putsAway(const PageItem&) const override { return !isVisible(); }
    void changeCurrentPopup(int index);
    /// All below that want to know what the window does, items before what they lie in.
    std::vector<Ptr<engine::Node>> getPopupItems() const;

    // --- Fading all that lies in it
    void setVisibleItems(std::uint8_t opacity, float duration);
    /// Remembers how it all looks now, for the way back.
    void initOriginalOpacity();
    void restoreOpacityItems(float duration);

    // --- From the popup
    virtual void openWindow();
    virtual void openedWindow();
    void changedWindow();
    virtual void closeWindow();
    virtual void closedWindow();
    virtual void restoreToOriginal();

    void pause() override {} ///< as its popup
    /// The window's background keeps touches from what lies behind.
    bool pageitemOnTouchBegan(Point point) override;
    std::vector<PageItem*> getOrderedItems() override;

private:
    void tellItems(void (IPopupItem::*event)());

    WeakPtr<PMPopup> popup;
    Ptr<PageItem> cancelButton;
    std::vector<std::pair<WeakPtr<engine::Node>, std::uint8_t>> originalOpacities;
};

} // namespace pagemoor
