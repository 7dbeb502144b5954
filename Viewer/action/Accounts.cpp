#include "Viewer/action/Accounts.h"

#include "DTO/action/DTOActionParameter.h"
#include "Viewer/control/CheckBox.h"
#include "Viewer/control/Form.h"
#include "platform/android/Analytics.h"
#include "services/account/WSUserInterface.h"
#include "services/purchase/InAppPurchaseInterface.h"
#include "services/shared/LoginHandler.h"
#include "utility/Log.h"
#include "utility/Numbers.h"
#include "utility/PMDateTime.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

namespace {

constexpr int minAge = 18;

WSUserInterface& getAccountService() { return WSUserInterface::sharedInstance(); }
std::string language() { return RunningBook::shared().getLanguage(); }

} // namespace

void ActionBaseServer::callback(PageItem& target) {
    auto* form = dynamic_cast<Form*>(&target);
    if (!form) {
        showAssertError("Viewer/./pm/book/page/item/action/ActionBaseServer", "callback", 28);
        return reportUnsuitableTarget(target);
    }
    if (!checkBookWasTouched()) return;
    FormValues values;
    for (const auto& parameter : getRecord().getParameters()) {
        const auto* field = form->getField(std::size_t(parameter->getIndex()));
        bool isBox = dynamic_cast<const CheckBox*>(field);
        if (field && parameter->getFormItem() == (isBox ? "Check Box" : "Text Box"))
            values.texts.push_back(field->getValue());
    }
    sendToServer(values, form->getAnalyticsEventName());
}

bool ActionBaseServer::FormValues::areFirstFieldsFilled(std::size_t count) const {
    return texts.size() >= count && std::all_of(texts.begin(), texts.begin() + std::ptrdiff_t(count),
                                                [](const auto& text) { return !text.empty(); });
}

bool ActionBaseServer::checkFirstFieldsAreFilled(const FormValues& values, std::size_t count) {
    if (values.areFirstFieldsFilled(count)) return true;
    if (values.texts.size() < count)
        kiv::util::log::Log::WriteError(
            "This action always fails, because its \"Parameters\" refer to " +
            std::to_string(values.texts.size()) + " fields of the form, but the action needs " +
            std::to_string(count) +
            ". Check the \"Index\" and the \"Form Item\" of each record in \"Parameters\"");
    failWithMessage(&Texts::getBOOKSHELF_BLANCK_FIELDS_TITLE, &Texts::getBOOKSHELF_BLANCK_FIELDS_MESSAGE);
    return false;
}

void ActionLogin::sendToServer(const FormValues& values, const std::string& eventName) {
    if (eventName == "sign_in" || eventName == "login_and_purchase")
        FlurryAnalytics::logEvent(eventName, false);
    if (checkFirstFieldsAreFilled(values, 2))
        getAccountService().login(PMStringUtil::ToLowerCase(values[0]), values[1], this);
}

void ActionRegister::sendToServer(const FormValues& values, const std::string& eventName) {
    enum { Day = 4, Month, Year, Terms, Newsletter };
    if (eventName == "register" || eventName == "register_and_purchase")
        FlurryAnalytics::logEvent(eventName, {{"newsletter", values[Newsletter]}}, false);
    if (!checkFirstFieldsAreFilled(values, Terms)) return;
    if (values[Day].size() > 2 || values[Month].size() > 2 || values[Year].size() != 4)
        return failWithMessage(&Texts::getBOOKSHELF_INVALID_DATE_TITLE,
                               &Texts::getBOOKSHELF_INVALID_DATE_MESSAGE);
    if (values[Terms] == "false")
        return failWithMessage(&Texts::getBOOKSHELF_MUST_AGREE_TITLE,
                               &Texts::getBOOKSHELF_MUST_AGREE_MESSAGE);
    getAccountService().registerUser({values[0], values[1], values[2], values[3], values[Day], values[Month],
                                      values[Year], values[Terms], language()},
                                     this);
}

void ActionRegisterSimplified::sendToServer(const FormValues& values, const std::string&) {
    if (!checkFirstFieldsAreFilled(values, 4)) return;
    // Values below 1900 are refused, because some children type their age instead of the year.
    const int year = kiv::util::toInt(values[3]);
    if (year < 1900 || year > 9999)
        return failWithMessage(&Texts::getBOOKSHELF_INVALID_DATE_TITLE,
                               &Texts::getBOOKSHELF_INVALID_DATE_MESSAGE);
    int thisYear = PMDateTime::getFromDateTime(PMDateTime::getCurrentDateTime(false), DateYear);
    // no message, because the page explains the reason
    if (thisYear - year < minAge) return onFailure({}, {});
    getAccountService().registerUserSimplified(
        {values[0], values[1], values[2], values[4], values[3], language()}, this);
}

void ActionForgotPassword::sendToServer(const FormValues& values, const std::string&) {
    if (checkFirstFieldsAreFilled(values, 1)) getAccountService().forgotPassword(values[0], this);
}

void ActionChangePassword::sendToServer(const FormValues& values, const std::string&) {
    const auto& account = LoginHandler::sharedInstance();
    if (account.isLogged() && checkFirstFieldsAreFilled(values, 3))
        getAccountService().changePassword(account.retrieveEmail(), values[0], values[1], values[2], this);
}

void ActionLogoff::callback(PageItem&) {
    if (checkBookWasTouched()) getAccountService().logoff(this);
}

void ActionSyncBooks::callback(PageItem&) {
    if (!checkBookWasTouched()) return;
    const auto& account = LoginHandler::sharedInstance();
    if (account.isLogged()) {
        getAccountService().syncBooks(account.retrieveEmail(), this);
        return FlurryAnalytics::logEvent("sync_devices", false);
    }
    failWithMessage(&Texts::getBOOKSHELF_ERROR_TITLE, &Texts::getBOOKSHELF_SYNC_ERROR_LOGIN);
}

void ActionValidateLogin::callback(PageItem&) {
    if (billing().getLockStatus())
        return showMessage(&Texts::getBOOKSHELF_LOCKED_TITLE, &Texts::getBOOKSHELF_LOCKED_PURCHASE_MESSAGE);
    satisfyCondition(LoginHandler::sharedInstance().isLogged());
}

} // namespace pagemoor
