#pragma once

namespace pagemoor {

/// Hears what its popup does. Opening and closing take a moment: `...Open` and `...Close` come at its
/// beginning, `...Opened` and `...Closed` at its end.
class IPopupOwner {
public:
    virtual ~IPopupOwner() = default;
    /// The reader touched beside the popup.
    virtual void closePopupWithModal() = 0;
    virtual void onPopupClose() = 0;
    virtual void onPopupOpen() = 0;
    virtual void onPopupClosed() = 0;
    virtual void onPopupOpened() = 0;
    /// The open popup shows another window.
    virtual void onPopupChanged() = 0;
};

} // namespace pagemoor
