#pragma once

#include "services/preferences/UserPreferencesController.h"

namespace pagemoor {

/// The reader's login to the store. The reader is logged in if an e-mail address is stored.
class LoginHandler {
public:
    static LoginHandler& sharedInstance() {
        static LoginHandler handler;
        return handler;
    }

    bool isLogged() const { return !retrieveEmail().empty(); }
    std::string retrieveEmail() const { return preferences().getUserEmail(); }
    void doLogin(const std::string& email) { preferences().storeUserEmail(email); }
    void doLogoff() { preferences().storeUserEmail({}); }
};

} // namespace pagemoor
