#include "Viewer/action/Store.h"

#include "DTO/book/ErrorContext.h"
#include "Viewer/book/Page.h"
#include "Viewer/control/SimpleButton.h"
#include "Viewer/store/IUpdateable.h"
#include "Viewer/store/StoreButtons.h"
#include "Viewer/store/Vuruzuzor.h"
#include "platform/android/Analytics.h"
#include "platform/android/PlatformSpecifics.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/UserPreferencesInterface.h"
#include "services/purchase/InAppPurchaseInterface.h"
#include "services/shared/NetworkStatusInterface.h"
#include "services/shared/PMResourceManager.h"
#include "services/shared/RunningBook.h"
#include "services/shared/StandaloneProductHandlerInterface.h"
#include "utility/Log.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

using kiv::util::log::Log;

namespace {

/// Returns whether the device is online. Otherwise the action fails.
bool checkConnection(ActionWithCondition& action) {
    if (NetworkStatusInterface::sharedInstance().isReachable()) return true;
    auto texts = RunningBook::shared().getTextDictionaryLang();
    action.ActionWithCondition::onFailure(texts->getBOOKSHELF_ERROR_TITLE(),
                                          texts->getBOOKSHELF_RESTORE_OFFLINE());
    return false;
}

/// Returns whether the list contains titles of the store. Before the store has responded for the first time,
/// the app only knows the titles on the device.
bool containsListedTitles(const BSProducts& products) {
    return std::ranges::any_of(products, &DTOBSProduct::isListed);
}

} // namespace

// --- Buying

bool ActionPurchase::isPackOffered() const {
    auto pack = DBResponseManager::getPackProductFromCacheByInAppId(Vuruzuzor::currentPackInAppId);
    return pack && !pack->products.empty();
}

void ActionPurchase::callback(PageItem& target) {
    Log::WriteInfo("ActionPurchase::doPurchase");
    if (!getRecord().getBuyIfFinalProduct() || !isPackOffered()) return runPurchaseAction(target);
    forceRunActionsById(getRecord().getActionsIfNotFinalProduct());
}

void ActionPurchase::runPurchaseAction(PageItem& target) {
    Log::WriteInfo("ActionPurchase::runPurchaseAction");
    const std::string product = InAppPurchaseButton::findInAppId(target);
    // A title that the reader has already bought is free, so no adult must be asked.
    const bool isBought = preferences().hasBought(product);
    if (!checkBookWasTouched() || !(isBought || checkAdultApproval(target)) || !checkConnection(*this))
        return;
    Log::WriteInfo("ActionPurchase::purchaseProduct");
    if (auto* button = dynamic_cast<UrlPurchaseButton*>(&target))
        StandaloneProductHandlerInterface::openStoreUrl(button->getUrl());
    else
        billing().purchaseProduct(product, this);
}

/// Starts an action after the purchase, even if the purchase has failed ("Action To Run Ignoring Template").
/// If the button is inside a copied item, this action is searched outside the copy.
void ActionPurchase::runActionAfterPurchase() const {
    if (Ptr<Action> action = page.findAction(getRecord().getActionToRunIgnoringTemplate()))
        action->forceRunAction();
}

void ActionPurchase::onSuccess() {
    ActionWithCondition::onSuccess();
    runActionAfterPurchase();
}

void ActionPurchase::onFailure(const std::string& title, const std::string& message) {
    ActionWithCondition::onFailure(title, message);
    runActionAfterPurchase();
}

void ActionRestorePurchased::callback(PageItem&) {
    if (!checkBookWasTouched() || !checkConnection(*this)) return;
    FlurryAnalytics::logEvent("restore_purchase", false);
    if (getRecord().getMessage().empty())
        billing().restoreProducts(this);
    else
        billing().restoreProducts(this, "", getRecord().getMessage(), false);
}

// --- All missing titles

ActionPurchaseAllMissingApps::ActionPurchaseAllMissingApps(PageItem& owner, const Ptr<Record>& record)
    : ActionCall(owner, record) {
    // A shelf requests the list of the store within this delay. If the page has no shelf, nothing requests
    // the list, so the last known list is checked.
    owner.scheduleOnce("checkKnownTitles", 0.1f, [this](float) {
        if (!hasTitleList) onProductListChanged();
    });
}

std::string ActionPurchaseAllMissingApps::getInAppIdForPack(std::size_t titles) {
    std::string language =
        PMStringUtil::ToLowerCase(PMStringUtil::ReplaceAll(RunningBook::shared().getLanguage(), "-", ""));
    return PlatformSpecifics::getBundleId() + ".fullcollection." + std::to_string(titles) + "apps." +
           language;
}

void ActionPurchaseAllMissingApps::onSingleProductListRequestSuccess(const BSProducts& products, bool) {
    if (hasTitleList || !containsListedTitles(products)) return;
    hasTitleList = true;
    if (auto* target = getTarget(); !dynamic_cast<SimpleButton*>(target)) {
        showAssertError("Viewer/./pm/book/page/item/action/ActionPurchaseAllMissingApps",
                        "onSingleProductListRequestSuccess", 105);
        const ErrorContext place(getRecord());
        if (target) reportUnsuitableTarget(*target);
    }
    std::vector<std::string> ids;
    for (const auto& product : DBResponseManager::excludeProductsWithoutMandatoryFields(products))
        if (!product->isFree) ids.push_back(getInAppIdForPack(ids.size() + 1));
    billing().requestProducts(ids);
    onProductListChanged();
}

void ActionPurchaseAllMissingApps::onProductListChanged() {
    if (containsListedTitles(DBResponseManager::getSingleProductListFromCache()) &&
        UserPreferencesInterface::getProductsToBuy().empty())
        runActionById(getRecord().getActionOnAppsAlreadyPurchased());
}

void ActionPurchaseAllMissingApps::callback(PageItem& target) {
    const auto missing = UserPreferencesInterface::getProductsToBuy().size();
    if (missing && checkBookWasTouched() && checkAdultApproval(target))
        billing().purchaseProduct(getInAppIdForPack(missing), this);
}

Ptr<engine::Action> ActionUpdatePackProducts::getBaseAction() {
    requireTarget<IUpdateable>("Viewer/./pm/book/page/item/action/ActionUpdatePackProducts", 122);
    return ActionCall::getBaseAction();
}

void ActionUpdatePackProducts::callback(PageItem& target) {
    UserPreferencesInterface::updatePackProductListBasedOnUserProduts();
    auto left = UserPreferencesInterface::getPackProductList().size();
    if (left >= 2) {
        if (auto* view = dynamic_cast<IUpdateable*>(&target)) view->updateItem();
        return onSuccess();
    }
    if (left || !containsListedTitles(DBResponseManager::getSingleProductListFromCache()))
        return onFailure({}, {});
    failWithMessage(&Texts::getBOOKSHELF_ALL_APPS_OWNED_TITLE, &Texts::getBOOKSHELF_ALL_APPS_OWNED_MESSAGE);
}

// --- Conditions

void ActionVerifyConnectivity::callback(PageItem&) {
    if (NetworkStatusInterface::sharedInstance().isReachable()) return onSuccess();
    if (!getRecord().getShowMessageOnFailure()) return onFailure({}, {});
    failWithMessage(&Texts::getBOOKSHELF_CONNECTION_ERROR_TITLE,
                    &Texts::getBOOKSHELF_CONNECTION_ERROR_MESSAGE);
}

void ActionVerifyIfTheFileWasDownloaded::callback(PageItem&) {
    bool allThere = std::ranges::all_of(getRecord().getFilePaths(), PMResourceManager::fileAlreadyInDevice);
    runActionById(allThere ? getRecord().getActionsOnSuccess() : getRecord().getActionsOnFailure());
}

} // namespace pagemoor
