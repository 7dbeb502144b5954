#pragma once

#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

/// Where the files of a title lie, on the server and, below the writable folder, on the device.
class TitlePaths {
public:
    explicit TitlePaths(const std::string& bundleName) : folder(bundleName + "/Resources/") {}

    const std::string& getFolder() const { return folder; }
    /// What is unpacked of it; the book is in "assets/" there.
    std::string getOpened() const { return folder + "obb/"; }
    std::string getFull(const std::string& version) const { return folder + version + "/obb/full"; }
    std::string getPatch(int version) const { return folder + std::to_string(version) + "/obb/patch"; }
    std::string getIcon(const std::string& version, const std::string& deviceFolder) const {
        return folder + version + '/' + deviceFolder + "/Icon.png";
    }
    std::string getStripe(const std::string& version) const { return folder + version + "/Stripe.png"; }
    std::string getScreenshots(const std::string& language) const {
        return folder + "Screenshots/" + language;
    }
    /// Pictures come in two sizes.
    static std::string getDeviceFolder() { return PlatformSpecifics::isIphone() ? "iphone" : "ipad"; }

private:
    std::string folder;
};

} // namespace pagemoor
