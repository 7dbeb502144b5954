#pragma once

#include "services/account/WSController.h"

namespace pagemoor {

/// Asks the server whether it still supports this version of the app.
class WSVersionInterface : public WSController {
public:
    static WSVersionInterface& sharedInstance();

    void validateVersion(IWSResponse* receiver);
    /// Called by the Java side, also if `validateVersion` was not called before.
    void onVersionValidated(bool valid, bool fromServer);
};

} // namespace pagemoor
