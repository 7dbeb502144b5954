#pragma once

#include "services/shared/IWSResponse.h"

namespace pagemoor {

/// Base of the services that answer whoever asked. One request is under way at a time; a new one takes its
/// place.
class WSController {
protected:
    void callbackSuccess() { pending.succeed(); }
    /// In the server's words, or in the app's when it has none.
    void callbackMessage(const std::string& message);

    PendingResponse pending;
};

} // namespace pagemoor
