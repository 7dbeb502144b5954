#pragma once

namespace pagemoor {

/// An item that wants to know what the popup window around it does. A window tells every such item below it,
/// the innermost first.
class IPopupItem {
public:
    virtual ~IPopupItem() = default;
    virtual void onPopupClose() {}
    virtual void onPopupOpen() {}
    /// The closing and the opening have ended.
    virtual void onPopupClosed() {}
    virtual void onPopupOpened() {}
    /// Another window of the same popup came to the front.
    virtual void onPopupChanged() {}
    virtual void restoreToOriginal() {}
};

} // namespace pagemoor
