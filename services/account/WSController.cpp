#include "services/account/WSController.h"

#include "services/shared/RunningBook.h"

namespace pagemoor {

void WSController::callbackMessage(const std::string& message) {
    auto texts = RunningBook::shared().getTextDictionaryLang();
    pending.fail(texts->getBOOKSHELF_ERROR_TITLE(),
                 message.empty() ? texts->getBOOKSHELF_CONTACT_TO_SERVER_ERROR() : message);
}

} // namespace pagemoor
