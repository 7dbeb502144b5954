#pragma once

namespace pagemoor {

/// An object that is notified when its popup opens or closes. `onPopupOpen` and `onPopupClose` are called at
/// the beginning of the animation, `onPopupOpened` and `onPopupClosed` at its end.
class IPopupOwner {
public:
    virtual ~IPopupOwner() = default;
    /// Called when the reader taps outside the popup. Must close the popup.
    virtual void closePopupWithModal() = 0;
    virtual void onPopupClose() = 0;
    virtual void onPopupOpen() = 0;
    virtual void onPopupClosed() = 0;
    virtual void onPopupOpened() = 0;
    /// Called when the popup shows another window.
    virtual void onPopupChanged() = 0;
};

} // namespace pagemoor
