#include "Viewer/action/Accounts.h"

#include "DTO/action/DTOActionParameter.h"
#include "Viewer/control/CheckBox.h"
#include "Viewer/control/Form.h"
#include "platform/android/Analytics.h"
#include "services/account/WSUserInterface.h"
#include "services/purchase/InAppPurchaseInterface.h"
#include "services/shared/LoginHandler.h"
#include "utility/Numbers.h"
#include "utility/PMDateTime.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

namespace {

constexpr int lowestAge = 18;

WSUserInterface& accounts() { return WSUserInterface::sharedInstance(); }
std::string language() { return RunningBook::shared().getLanguage(); }

} // namespace

void ActionBaseServer::callback(PageItem& target) {
    auto* form = dynamic_cast<Form*>(&target);
    if (!form) {
        assertBox("Viewer/./pm/book/page/item/action/ActionBaseServer", "callback", 28);
        return complainOfTarget(target);
    }
    if (!requireReader()) return;
    Values values;
    for (const auto& parameter : dto().getParameters()) {
        const auto* field = form->getField(std::size_t(parameter->getIndex()));
        bool isBox = dynamic_cast<const CheckBox*>(field);
        if (field && parameter->getFormItem() == (isBox ? "Check Box" : "Text Box"))
            values.texts.push_back(field->getValue());
    }
    send(values, form->getEventName());
}

bool ActionBaseServer::Values::areFilled(std::size_t count) const {
    return texts.size() >= count && std::all_of(texts.begin(), texts.begin() + std::ptrdiff_t(count),
                                                [](const auto& text) { return !text.empty(); });
}

bool ActionBaseServer::requireFilled(const Values& values, std::size_t count) {
    if (values.areFilled(count)) return true;
    refuse(&Texts::getBOOKSHELF_BLANCK_FIELDS_TITLE, &Texts::getBOOKSHELF_BLANCK_FIELDS_MESSAGE);
    return false;
}

void ActionLogin::send(const Values& values, const std::string& eventName) {
    if (eventName == "sign_in" || eventName == "login_and_purchase")
        FlurryAnalytics::logEvent(eventName, false);
    if (requireFilled(values, 2)) accounts().login(PMStringUtil::ToLowerCase(values[0]), values[1], this);
}

void ActionRegister::send(const Values& values, const std::string& eventName) {
    enum { Day = 4, Month, Year, Terms, Newsletter };
    if (eventName == "register" || eventName == "register_and_purchase")
        FlurryAnalytics::logEvent(eventName, {{"newsletter", values[Newsletter]}}, false);
    if (!requireFilled(values, Terms)) return;
    if (values[Day].size() > 2 || values[Month].size() > 2 || values[Year].size() != 4)
        return refuse(&Texts::getBOOKSHELF_INVALID_DATE_TITLE, &Texts::getBOOKSHELF_INVALID_DATE_MESSAGE);
    if (values[Terms] == "false")
        return refuse(&Texts::getBOOKSHELF_MUST_AGREE_TITLE, &Texts::getBOOKSHELF_MUST_AGREE_MESSAGE);
    accounts().registerUser({values[0], values[1], values[2], values[3], values[Day], values[Month],
                             values[Year], values[Terms], language()},
                            this);
}

void ActionRegisterSimplified::send(const Values& values, const std::string&) {
    if (!requireFilled(values, 4)) return;
    // Values below 1900 are refused, because some children type their age instead of the year.
    const int year = kiv::util::toInt(values[3]);
    if (year < 1900 || year > 9999)
        return refuse(&Texts::getBOOKSHELF_INVALID_DATE_TITLE, &Texts::getBOOKSHELF_INVALID_DATE_MESSAGE);
    int thisYear = PMDateTime::getFromDateTime(PMDateTime::getCurrentDateTime(false), DateYear);
    // no message, because the page explains the reason
    if (thisYear - year < lowestAge) return onFailure({}, {});
    accounts().registerUserSimplified({values[0], values[1], values[2], values[4], values[3], language()},
                                      this);
}

void ActionForgotPassword::send(const Values& values, const std::string&) {
    if (requireFilled(values, 1)) accounts().forgotPassword(values[0], this);
}

void ActionChangePassword::send(const Values& values, const std::string&) {
    const auto& account = LoginHandler::sharedInstance();
    if (account.isLogged() && requireFilled(values, 3))
        accounts().changePassword(account.retrieveEmail(), values[0], values[1], values[2], this);
}

void ActionLogoff::callback(PageItem&) {
    if (requireReader()) accounts().logoff(this);
}

void ActionSyncBooks::callback(PageItem&) {
    if (!requireReader()) return;
    const auto& account = LoginHandler::sharedInstance();
    if (account.isLogged()) {
        accounts().syncBooks(account.retrieveEmail(), this);
        return FlurryAnalytics::logEvent("sync_devices", false);
    }
    refuse(&Texts::getBOOKSHELF_ERROR_TITLE, &Texts::getBOOKSHELF_SYNC_ERROR_LOGIN);
}

void ActionValidateLogin::callback(PageItem&) {
    if (billing().getLockStatus())
        return showMessage(&Texts::getBOOKSHELF_LOCKED_TITLE, &Texts::getBOOKSHELF_LOCKED_PURCHASE_MESSAGE);
    satisfyCondition(LoginHandler::sharedInstance().isLogged());
}

} // namespace pagemoor
