#include "services/account/WSUserInterface.h"

#include "platform/android/jni/StoreJni.h"
#include "services/catalogue/UserPreferencesInterface.h"
#include "services/purchase/InAppPurchaseEventController.h"
#include "services/purchase/InAppPurchaseInterface.h"
#include "services/shared/LoginHandler.h"
#include "services/shared/RunningBook.h"
#include "utility/PMStringUtil.h"

#include <algorithm>
#include <span>

namespace pagemoor {

namespace {

/// Returns the e-mail address in a registration form. The address is recognised by its "@" and the "." behind
/// it, because the order of the fields depends on the book, and a name may also contain an "@".
std::string findEmail(std::span<const std::string> form) {
    const auto found = std::ranges::find_if(form, [](auto& text) {
        return text.find(' ') == text.npos && text.find('.', text.find('@')) != text.npos;
    });
    return found == form.end() ? "" : *found;
}

std::string language() { return RunningBook::shared().getLanguage(); }

} // namespace

WSUserInterface& WSUserInterface::sharedInstance() {
    static WSUserInterface accounts;
    return accounts;
}

// --- Requests

void WSUserInterface::prepareLogin(const std::string& email, IWSResponse* receiver) {
    pendingResponse.setReceiver(receiver);
    isLoggedOff = false;
    // Addresses are compared in lower case, because the server may change their case.
    const std::string address = PMStringUtil::ToLowerCase(email);
    std::erase(loginRequestEmails, address);
    loginRequestEmails.push_back(address);
}

void WSUserInterface::login(const std::string& email, const std::string& password, IWSResponse* receiver) {
    prepareLogin(email, receiver);
    loginJNI(email, password, language());
}
void WSUserInterface::logoff(IWSResponse* receiver) {
    pendingResponse.setReceiver(receiver);
    isLoggedOff = true;
    clearSavedAccount();
    UserPreferencesInterface::updatePackProductListBasedOnUserProduts();
    reportSuccess();
}
void WSUserInterface::registerUser(const std::array<std::string, 9>& form, IWSResponse* receiver) {
    prepareLogin(findEmail(form), receiver);
    registerUserJNI(form, language());
}
void WSUserInterface::registerUserSimplified(const std::array<std::string, 6>& form, IWSResponse* receiver) {
    prepareLogin(findEmail(form), receiver);
    registerUserSimplifiedJNI(form);
}
void WSUserInterface::forgotPassword(const std::string& email, IWSResponse* receiver) {
    pendingResponse.setReceiver(receiver);
    forgotPasswordJNI(email, language());
}
void WSUserInterface::changePassword(const std::string& email, const std::string& oldPassword,
                                     const std::string& newPassword, const std::string& confirmation,
                                     IWSResponse* receiver) {
    pendingResponse.setReceiver(receiver);
    changePasswordJNI(email, oldPassword, newPassword, confirmation, language());
}
void WSUserInterface::syncBooks(const std::string& email, IWSResponse* receiver) {
    requestTitleList({.email = email}, receiver);
}
void WSUserInterface::requestOwnedTitles(IWSResponse* receiver) {
    const auto& account = LoginHandler::sharedInstance();
    if (!account.isLogged()) return receiver->onSuccess(); // without an account, there is no list to update
    requestTitleList({.email = account.retrieveEmail(), .skipsTitleDownload = true}, receiver);
}
void WSUserInterface::requestTitleList(const TitleListRequest& request, IWSResponse* receiver) {
    pendingResponse.setReceiver(receiver);
    titleListRequest = request;
    syncBooksJNI(request.email, language());
}

// --- Answers

void WSUserInterface::clearSavedAccount() {
    preferences().clearLoggedUserPurchasedList();
    LoginHandler::sharedInstance().doLogoff();
    InAppPurchaseEventController::EmitProductListChanged();
}
void WSUserInterface::saveAccount(const std::string& email) {
    if (email.empty()) return;
    LoginHandler::sharedInstance().doLogin(email);
    UserPreferencesInterface::updatePackProductListBasedOnUserProduts();
}

void WSUserInterface::loginSuccess(const std::string& email, const std::vector<std::string>& titles) {
    // The response is ignored if the reader has logged off or requested another login since this request.
    const auto request = std::ranges::find(loginRequestEmails, PMStringUtil::ToLowerCase(email));
    const bool wasReplaced = request != loginRequestEmails.end() && *request != loginRequestEmails.back();
    if (isLoggedOff || wasReplaced) return;
    clearSavedAccount();
    for (const auto& title : titles) preferences().saveToLoggedUserProductsList(title);
    InAppPurchaseEventController::EmitProductListChanged();
    saveAccount(email);
    reportSuccess();
}
void WSUserInterface::forgotPasswordSuccess() {
    showMessage(&Texts::getBOOKSHELF_SUCCESS_SENT_EMAIL_TITLE,
                &Texts::getBOOKSHELF_SUCCESS_SENT_EMAIL_MESSAGE);
    reportSuccess();
}
void WSUserInterface::syncBooksSuccess(const std::vector<std::string>& titles) {
    // The response is ignored if the reader has changed the account since the request.
    if (titleListRequest.email != LoginHandler::sharedInstance().retrieveEmail()) return;
    preferences().clearLoggedUserPurchasedList(); // the account may contain fewer titles than before
    for (const auto& title : titles) preferences().saveToLoggedUserProductsList(title);
    if (!titleListRequest.skipsTitleDownload)
        for (const auto& title : titles) billing().saveOwnedProduct(title, true);
    InAppPurchaseEventController::EmitProductListChanged();
    reportSuccess();
}

} // namespace pagemoor
