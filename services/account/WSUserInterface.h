#pragma once

#include "services/account/WSController.h"

#include <array>
#include <vector>

namespace pagemoor {

/// The reader's account in the store. Passwords are sent to the server, but never stored.
class WSUserInterface : public WSController {
public:
    static WSUserInterface& sharedInstance();

    void login(const std::string& email, const std::string& password, IWSResponse* receiver);
    /// Logs off immediately, without a request to the server.
    void logoff(IWSResponse* receiver);
    /// The next two functions create an account. `form` contains the texts that the reader has typed.
    void registerUser(const std::array<std::string, 9>& form, IWSResponse* receiver);
    void registerUserSimplified(const std::array<std::string, 6>& form, IWSResponse* receiver);
    void forgotPassword(const std::string& email, IWSResponse* receiver);
    void changePassword(const std::string& email, const std::string& oldPassword,
                        const std::string& newPassword, const std::string& confirmation,
                        IWSResponse* receiver);
    /// Requests the list of titles that belong to the account, and downloads these titles.
    void syncBooks(const std::string& email, IWSResponse* receiver);
    /// Requests the list of titles that belong to the account, but does not download them.
    void requestOwnedTitles(IWSResponse* receiver);

    // --- Called by the Java side, with the response of the server. `titles` contains the ids under which the
    // titles are sold.
    void loginSuccess(const std::string& email, const std::vector<std::string>& titles);
    void loginFail(const std::string& message) { callbackMessage(message); }
    void registerUserSuccess(const std::string& email) { loginSuccess(email, {}); }
    void registerUserFail(const std::string& message) { callbackMessage(message); }
    void forgotPasswordSuccess();
    void forgotPasswordFail(const std::string& message) { callbackMessage(message); }
    void changePasswordSuccess() { reportSuccess(); }
    void changePasswordFail(const std::string& message) { callbackMessage(message); }
    void syncBooksSuccess(const std::vector<std::string>& titles);
    void syncBooksFail(const std::string& message) { callbackMessage(message); }

private:
    /// A request for the titles of an account.
    struct TitleListRequest {
        std::string email;
        bool skipsTitleDownload = false;
    };

    /// Prepares a login request: sets its receiver and remembers the e-mail address.
    void prepareLogin(const std::string& email, IWSResponse* receiver);
    void requestTitleList(const TitleListRequest& request, IWSResponse* receiver);
    void clearSavedAccount();
    void saveAccount(const std::string& email);

    /// The last request for the list of titles that belong to an account.
    TitleListRequest titleListRequest;
    /// The e-mail addresses of all login requests, the last one at the end. Only the response to the last
    /// request is accepted.
    std::vector<std::string> loginRequestEmails;
    bool isLoggedOff = false; ///< whether the reader has logged off since the last login request
};

} // namespace pagemoor
