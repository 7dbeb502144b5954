#pragma once

#include "services/account/WSController.h"

#include <array>
#include <vector>

namespace pagemoor {

/// The reader's account. Passwords go to the server and are kept nowhere.
class WSUserInterface : public WSController {
public:
    static WSUserInterface& sharedInstance();

    void login(const std::string& email, const std::string& password, IWSResponse* receiver);
    /// Here and at once; the server is not asked.
    void logoff(IWSResponse* receiver);
    /// The fields of the form, and the language.
    void registerUser(const std::array<std::string, 9>& form, IWSResponse* receiver);
    void registerUserSimplified(const std::array<std::string, 6>& form, IWSResponse* receiver);
    void forgotPassword(const std::string& email, IWSResponse* receiver);
    void changePassword(const std::string& email, const std::string& oldPassword,
                        const std::string& newPassword, const std::string& confirmation,
                        IWSResponse* receiver);
    /// Brings all titles of the account onto this device.
    void syncBooks(const std::string& email, IWSResponse* receiver);
    /// Only asks which they are now.
    void updateTitles(IWSResponse* receiver);

    // --- Answers. Titles go by their in-app ids.
    void loginSuccess(const std::string& email, const std::vector<std::string>& titles);
    void loginFail(const std::string& message) { callbackMessage(message); }
    void registerUserSuccess(const std::string& email) { loginSuccess(email, {}); }
    void registerUserFail(const std::string& message) { callbackMessage(message); }
    void forgotPasswordSuccess();
    void forgotPasswordFail(const std::string& message) { callbackMessage(message); }
    void changePasswordSuccess() { callbackSuccess(); }
    void changePasswordFail(const std::string& message) { callbackMessage(message); }
    void syncBooksSuccess(const std::vector<std::string>& titles);
    void syncBooksFail(const std::string& message) { callbackMessage(message); }

private:
    /// Waits to be let in.
    void enter(const std::string& email, IWSResponse* receiver);
    void forgetAccount();
    void keepAccount(const std::string& email);

    /// Whose titles are on their way, and whether he only wants to know them.
    struct {
        std::string email;
        bool onlyAsks = false;
    } asked;
    /// All who asked to be let in. The last one is awaited, the others made room for him.
    std::vector<std::string> guests;
    bool hasLeft = false; ///< logged off, and did not ask to be let in since
};

} // namespace pagemoor
