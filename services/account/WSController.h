#pragma once

#include "services/shared/IWSResponse.h"

namespace pagemoor {

/// The base class for services that send requests to the server. Only one request can be pending. A new
/// request replaces the receiver of the previous one.
class WSController {
protected:
    void callbackSuccess() { pendingResponse.reportSuccess(); }
    /// Reports an error to the receiver. If the server has sent no message, a general message of the app is
    /// used.
    void callbackMessage(const std::string& message);

    PendingResponse pendingResponse;
};

} // namespace pagemoor
