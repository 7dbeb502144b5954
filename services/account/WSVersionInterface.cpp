#include "services/account/WSVersionInterface.h"

#include "platform/android/jni/StoreJni.h"
#include "services/catalogue/PMRequestController.h"
#include "services/shared/RunningBook.h"

namespace pagemoor {

WSVersionInterface& WSVersionInterface::sharedInstance() {
    static WSVersionInterface versions;
    return versions;
}

void WSVersionInterface::validateVersion(IWSResponse* receiver) {
    pendingResponse.setReceiver(receiver);
    validateVersionJNI(RunningBook::shared().getLanguage());
}

void WSVersionInterface::onVersionValidated(bool valid, bool fromServer) {
    if (fromServer) PMRequestController::emitAppVersionValidated(valid);
    if (valid) return reportSuccess();
    // If the server did not respond, it is unknown whether the version is still supported. The receiver then
    // gets no response.
    if (!fromServer) return pendingResponse.setReceiver(nullptr);
    auto texts = RunningBook::shared().getTextDictionaryLang();
    pendingResponse.reportFailure(texts->getBOOKSHELF_NEED_UPDATE_TITLE(),
                                  texts->getBOOKSHELF_NEED_UPDATE_MESSAGE());
}

} // namespace pagemoor
