#include "services/account/WSController.h"

#include "services/shared/RunningBook.h"
#include "utility/CharEncode.h"

namespace pagemoor {

void WSController::callbackMessage(const std::string& message) {
    auto texts = RunningBook::shared().getTextDictionaryLang();
    // The server may send special characters as references, for example "&#8212;".
    const std::string reason = kiv::util::CharEncode::decodeBookText(message);
    pendingResponse.reportFailure(texts->getBOOKSHELF_ERROR_TITLE(),
                                  reason.empty() ? texts->getBOOKSHELF_CONTACT_TO_SERVER_ERROR() : reason);
}

} // namespace pagemoor
