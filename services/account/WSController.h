#pragma once

#include "services/shared/IWSResponse.h"

namespace pagemoor {

/// The base class for services that send requests to the server. Only the receiver of the last request is
/// stored. The receivers of earlier requests get no response any more.
class WSController {
protected:
    void reportSuccess() { pendingResponse.reportSuccess(); }
    /// Reports an error to the receiver. If `message` is empty because the server has sent no reason, a
    /// general message of the app is used.
    void callbackMessage(const std::string& message);

    PendingResponse pendingResponse;
};

} // namespace pagemoor
