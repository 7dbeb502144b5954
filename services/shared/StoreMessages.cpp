#include "services/shared/StoreMessages.h"

#include "DTO/util/PMUtil.h"
#include "services/shared/NetworkStatusInterface.h"
#include "services/shared/RunningBook.h"

namespace pagemoor {

namespace {

/// Returns whether the book contains the message about failed downloads. Some books do not contain it.
bool hasIntegrityMessage() {
    auto texts = RunningBook::shared().getTextDictionaryLang();
    return !texts->getBOOKSHELF_DOWNLOAD_INTEGRITY_ERROR_MESSAGE().empty();
}

/// Returns the heading of an error message. The heading only mentions the connection if the device is
/// offline.
Message getConnectionTitle() {
    return NetworkStatusInterface::sharedInstance().isReachable()
               ? &Texts::getBOOKSHELF_ERROR_TITLE
               : &Texts::getBOOKSHELF_CONNECTION_ERROR_TITLE;
}

} // namespace

void StoreMessages::showNotAvailableMessage() {
    showMessage(&Texts::getBOOKSHELF_NOT_AVAILABLE_TITLE, &Texts::getBOOKSHELF_NOT_AVAILABLE_MESSAGE);
}
void StoreMessages::showDownloadErrorMessage() {
    showMessage(getConnectionTitle(), &Texts::getBOOKSHELF_CONNECTION_ERROR_DOWNLOAD_MESSAGE);
}
void StoreMessages::showMessageDownloadIntegrityError() {
    if (!hasIntegrityMessage()) return showDownloadErrorMessage();
    showMessage(&Texts::getBOOKSHELF_DOWNLOAD_INTEGRITY_ERROR_TITLE,
                &Texts::getBOOKSHELF_DOWNLOAD_INTEGRITY_ERROR_MESSAGE);
}
void StoreMessages::showGeneralConnectionError() {
    showMessage(&Texts::getBOOKSHELF_ERROR_TITLE, &Texts::getBOOKSHELF_CONTACT_TO_SERVER_ERROR);
}
void StoreMessages::showBSNeedUpdateMessage() {
    showMessage(&Texts::getBOOKSHELF_NEED_UPDATE_TITLE, &Texts::getBOOKSHELF_NEED_UPDATE_MESSAGE);
}
void StoreMessages::showImportantUpdatesMessage() {
    showMessage(getConnectionTitle(), &Texts::getBOOKSHELF_IMPORTANT_UPDATES_MESSAGE);
}
void StoreMessages::showMessageErrorLoadingTitle() {
    // Some books do not contain this message. They show the general message that the title is not available.
    auto texts = RunningBook::shared().getTextDictionaryLang();
    if (texts->getBOOKSHELF_CANT_LOAD_TITLE().empty()) return showNotAvailableMessage();
    showMessage(getConnectionTitle(), &Texts::getBOOKSHELF_CANT_LOAD_TITLE);
}
void StoreMessages::showProblemWithResourcesMessage() {
    if (hasIntegrityMessage()) return showMessageDownloadIntegrityError();
    PMUtil::messageBox("Sorry! There was a problem loading this title. Please, download it again.",
                       "Loading Error");
}
void StoreMessages::onSSLPeerUnverifiedException() {
    PMUtil::messageBox(
        "For security reasons, please, verify that the date on your device is configured correctly.",
        RunningBook::shared().getTextDictionaryLang()->getBOOKSHELF_ERROR_TITLE());
}

} // namespace pagemoor
