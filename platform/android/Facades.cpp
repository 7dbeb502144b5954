#include "platform/android/Facades.h"

#include "DTO/text/DTOTextDictionaryLang.h"
#include "DTO/util/PMUtil.h"
#include "engine/system/Files.h"
#include "platform/android/Analytics.h"
#include "platform/android/PMController.h"
#include "platform/android/jni/CameraJni.h"
#include "platform/android/jni/UtilJni.h"

namespace pagemoor {

PMController& PMController::sharedInstance() {
    static PMController controller;
    return controller;
}
void PMController::setLockOrientation(bool lock) { setLockOrientationJni(lock); }

void GoogleAnalytics::RecordScreen(const std::string& name) { recordScreenJni(name); }

ChartBoostInterface& ChartBoostInterface::sharedInstance() {
    static ChartBoostInterface facade;
    return facade;
}
void ChartBoostInterface::showInterstitial() { showChartboosInterstitialJni(); }

namespace {
EmailInterface::Email& getStoredEmail() {
    static EmailInterface::Email letter;
    return letter;
}
} // namespace

const EmailInterface::Email& EmailInterface::getCurrentEmail() { return getStoredEmail(); }

void EmailInterface::showModal() {
    getStoredEmail() = email;
    openEmailActivityJni();
}

std::string GalleryInterface::getFilePath(const std::string& name) const {
    return engine::files::getWritablePath() + name;
}
void GalleryInterface::saveImageOnGallery(const std::string& path, const DTOTextDictionaryLang& messages) {
    saveImageOnGalleryJni(path);
    PMUtil::messageBox(messages.getSAVE_GALLERY(), messages.getSUCCESS());
}

WifiTransferInterface& WifiTransferInterface::sharedInstance() {
    static WifiTransferInterface facade;
    return facade;
}

} // namespace pagemoor
