#pragma once

namespace pagemoor {

/// An item that is notified when the popup around it opens, closes or shows another window. If one such item
/// contains another, the inner item is notified first.
class IPopupItem {
public:
    virtual ~IPopupItem() = default;
    virtual void onPopupClose() {}
    virtual void onPopupOpen() {}
    /// Called at the end of the animation that closes or opens the popup.
    virtual void onPopupClosed() {}
    virtual void onPopupOpened() {}
    /// Called when an open popup switches to the window that contains this item.
    virtual void onPopupChanged() {}
    /// Called for the items of all windows when the popup has closed. Prepares the item for the next opening.
    virtual void restoreToOriginal() {}
};

} // namespace pagemoor
