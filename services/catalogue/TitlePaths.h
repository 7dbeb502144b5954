#pragma once

#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

/// The relative paths of the files that belong to a title. They are the same on the server and in the
/// writable folder of the device.
class TitlePaths {
public:
    explicit TitlePaths(const std::string& bundleName) : folder(bundleName + "/Resources/") {}

    const std::string& getFolder() const { return folder; }
    /// Returns the folder with the unpacked files. The book is in its subfolder "assets".
    std::string getUnpackedFolder() const { return folder + "obb/"; }
    std::string getCompleteDownloadFolder(const std::string& version) const {
        return folder + version + "/obb/full";
    }
    std::string getUpdateFolder(int version) const { return folder + std::to_string(version) + "/obb/patch"; }
    std::string getIconPath(const std::string& version, const std::string& deviceFolder) const {
        return folder + version + '/' + deviceFolder + "/Icon.png";
    }
    /// Returns the path of the title's own ribbon image. The store front does not show this image, because it
    /// uses the same ribbons for all titles.
    std::string getStripe(const std::string& version) const { return folder + version + "/Stripe.png"; }
    std::string getScreenshotsFolder(const std::string& language) const {
        return folder + "Screenshots/" + language;
    }
    /// Returns the folder that contains the icons for this type of device.
    static std::string getDeviceIconFolder() { return PlatformSpecifics::isIphone() ? "iphone" : "ipad"; }

private:
    std::string folder;
};

} // namespace pagemoor
