#pragma once

namespace pagemoor {

enum class PMDeviceOrientation { Unknown };

class PMOrientationDelegate {
public:
    virtual ~PMOrientationDelegate() = default;
    virtual void onOrientationChange(PMDeviceOrientation orientation) = 0;
};

/// How the device is held. Nothing on this platform reports a change.
class PMController {
public:
    static PMController& sharedInstance();

    void setLockOrientation(bool lock);
    void setOrientationOnlyLandscape() {}
    /// Not kept alive; null for none.
    void setOrientationDelegate(PMOrientationDelegate* next) { delegate = next; }
    void onOrientationChange(PMDeviceOrientation orientation) {
        if (delegate) delegate->onOrientationChange(orientation);
    }

private:
    PMOrientationDelegate* delegate = nullptr;
};

} // namespace pagemoor
