#pragma once

namespace pagemoor {

enum class PMDeviceOrientation { Unknown };

class PMOrientationDelegate {
public:
    virtual ~PMOrientationDelegate() = default;
    virtual void onOrientationChange(PMDeviceOrientation orientation) = 0;
};

/// Controls the orientation of the screen. On this platform, the delegate is never notified, because nothing
/// calls `onOrientationChange`.
class PMController {
public:
    static PMController& sharedInstance();

    void setLockOrientation(bool lock);
    void setOrientationOnlyLandscape() {}
    /// The controller does not own the delegate. The delegate may be null.
    void setOrientationDelegate(PMOrientationDelegate* next) { delegate = next; }
    void onOrientationChange(PMDeviceOrientation orientation) {
        if (delegate) delegate->onOrientationChange(orientation);
    }

private:
    PMOrientationDelegate* delegate = nullptr;
};

} // namespace pagemoor
