#include "services/shared/StoreMessages.h"

#include "DTO/util/PMUtil.h"
#include "services/shared/NetworkStatusInterface.h"
#include "services/shared/RunningBook.h"

namespace pagemoor {

namespace {

/// Not every book has words of its own for files that are not whole.
bool hasIntegrityMessage() {
    auto texts = RunningBook::shared().getTextDictionaryLang();
    return !texts->getBOOKSHELF_DOWNLOAD_INTEGRITY_ERROR_MESSAGE().empty();
}

/// What does not come may be the fault of the store.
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
    // Not every book has words of its own for it.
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
