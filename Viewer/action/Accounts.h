#pragma once

#include "DTO/action/DTOActionChangePassword.h"
#include "DTO/action/DTOActionForgotPassword.h"
#include "DTO/action/DTOActionLogin.h"
#include "DTO/action/DTOActionLogoff.h"
#include "DTO/action/DTOActionRegister.h"
#include "DTO/action/DTOActionRegisterSimplified.h"
#include "DTO/action/DTOActionSyncBooks.h"
#include "DTO/action/DTOActionValidateLogin.h"
#include "Viewer/action/ActionWithCondition.h"

/// Actions for the pages on which readers log in to the store.
namespace pagemoor {

/// Sends the fields of a form to the server. The response of the server decides whether the action succeeds.
/// After a login, the e-mail address is saved on the device. The password is never saved.
class ActionBaseServer : public ActionCall<DTOActionBaseServer, PageItem, ActionWithCondition> {
public:
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;

protected:
    /// The values of the form fields that the record lists, in the same order.
    class FormValues {
    public:
        Strings texts;
        /// Returns an empty text if there is no value at this index.
        std::string operator[](std::size_t i) const { return i < texts.size() ? texts[i] : std::string(); }
        bool areFirstFieldsFilled(std::size_t count) const;
    };
    /// `eventName` is the "Event Name" of the form. Some actions send it to the usage statistics.
    virtual void sendToServer(const FormValues& values, const std::string& eventName) = 0;
    /// Returns whether the first `count` fields are filled in. Otherwise shows a message, and the action
    /// fails.
    bool checkFirstFieldsAreFilled(const FormValues& values, std::size_t count);
};

struct ActionLogin : ActionBaseServer {
    using Record = DTOActionLogin;
    using ActionBaseServer::ActionBaseServer;
    void sendToServer(const FormValues& values, const std::string& eventName) override;
};

struct ActionRegister : ActionBaseServer {
    using Record = DTOActionRegister;
    using ActionBaseServer::ActionBaseServer;
    void sendToServer(const FormValues& values, const std::string& eventName) override;
};

struct ActionRegisterSimplified : ActionBaseServer {
    using Record = DTOActionRegisterSimplified;
    using ActionBaseServer::ActionBaseServer;
    void sendToServer(const FormValues& values, const std::string& eventName) override;
};

struct ActionForgotPassword : ActionBaseServer {
    using Record = DTOActionForgotPassword;
    using ActionBaseServer::ActionBaseServer;
    void sendToServer(const FormValues& values, const std::string& eventName) override;
};

struct ActionChangePassword : ActionBaseServer {
    using Record = DTOActionChangePassword;
    using ActionBaseServer::ActionBaseServer;
    void sendToServer(const FormValues& values, const std::string& eventName) override;
};

// --- Actions without a form

struct ActionLogoff : ActionCall<DTOActionLogoff, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Downloads the titles that belong to the reader's account.
struct ActionSyncBooks : ActionCall<DTOActionSyncBooks, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Succeeds if the reader is logged in.
struct ActionValidateLogin : ActionCall<DTOActionValidateLogin, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

} // namespace pagemoor
