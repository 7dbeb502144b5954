#pragma once

#include "services/account/WSController.h"

namespace pagemoor {

/// Whether the server still works with this version of the app.
class WSVersionInterface : public WSController {
public:
    static WSVersionInterface& sharedInstance();

    void validateVersion(IWSResponse* receiver);
    /// Comes unasked too.
    void onVersionValidated(bool valid, bool fromServer);
};

} // namespace pagemoor
