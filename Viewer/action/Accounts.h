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

/// Actions of the pages on which readers log in to the store.
namespace pagemoor {

/// Sends a form to the server, whose answer decides how the action ends. What the reader typed is forgotten
/// when it is sent.
class ActionBaseServer : public ActionCall<DTOActionBaseServer, PageItem, ActionWithCondition> {
public:
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;

protected:
    /// The fields that the description asks for, in its order.
    class Values {
    public:
        Strings texts;
        /// "" for one that the form does not have.
        std::string operator[](std::size_t i) const { return i < texts.size() ? texts[i] : std::string(); }
        bool areFilled(std::size_t count) const;
    };
    virtual void send(const Values& values, const std::string& eventName) = 0;
    /// Whether they are; else tells the reader.
    bool requireFilled(const Values& values, std::size_t count);
};

struct ActionLogin : ActionBaseServer {
    using Description = DTOActionLogin;
    using ActionBaseServer::ActionBaseServer;
    void send(const Values& values, const std::string& eventName) override;
};

struct ActionRegister : ActionBaseServer {
    using Description = DTOActionRegister;
    using ActionBaseServer::ActionBaseServer;
    void send(const Values& values, const std::string& eventName) override;
};

struct ActionRegisterSimplified : ActionBaseServer {
    using Description = DTOActionRegisterSimplified;
    using ActionBaseServer::ActionBaseServer;
    void send(const Values& values, const std::string& eventName) override;
};

struct ActionForgotPassword : ActionBaseServer {
    using Description = DTOActionForgotPassword;
    using ActionBaseServer::ActionBaseServer;
    void send(const Values& values, const std::string& eventName) override;
};

struct ActionChangePassword : ActionBaseServer {
    using Description = DTOActionChangePassword;
    using ActionBaseServer::ActionBaseServer;
    void send(const Values& values, const std::string& eventName) override;
};

// --- Without a form

struct ActionLogoff : ActionCall<DTOActionLogoff, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

struct ActionSyncBooks : ActionCall<DTOActionSyncBooks, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Succeeds when the reader is logged in.
struct ActionValidateLogin : ActionCall<DTOActionValidateLogin, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

} // namespace pagemoor
