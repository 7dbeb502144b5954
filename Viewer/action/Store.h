#pragma once

#include "DTO/action/DTOActionPurchase.h"
#include "DTO/action/DTOActionPurchaseAllMissingApps.h"
#include "DTO/action/DTOActionRestorePurchased.h"
#include "DTO/action/DTOActionUpdatePackProducts.h"
#include "DTO/action/DTOActionVerifyConnectivity.h"
#include "DTO/action/DTOActionVerifyIfTheFileWasDownloaded.h"
#include "Viewer/action/ActionWithCondition.h"
#include "services/catalogue/PMRequestController.h"
#include "services/purchase/InAppPurchaseEventController.h"

/// Actions of the pages on which titles are sold.
namespace pagemoor {

/// Buys the product of the purchase button that was touched last, or leads to where a title is sold. What is
/// left of a pack is offered first, when the description says so.
struct ActionPurchase : ActionCall<DTOActionPurchase, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
    using ActionWithCondition::onSuccess;
    void onSuccess() override;
    void onFailure(const std::string& title, const std::string& message) override;

private:
    bool isFinalProduct() const;
    void runPurchaseAction(PageItem& target);
    void runActionInAnyCase() const;
};

struct ActionRestorePurchased : ActionCall<DTOActionRestorePurchased, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Buys, as one product, as many titles as the reader does not have yet.
class ActionPurchaseAllMissingApps
    : public ActionCall<DTOActionPurchaseAllMissingApps, PageItem, ActionWithCondition>,
      public PMRequestListener,
      public InAppPurchaseEventListener {
public:
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
    void onSingleProductListRequestSuccess(const BSProducts& products, bool fromCache) override;
    void onProductListChanged() override;

private:
    /// The id under which so many titles are sold.
    static std::string getInAppIdForPack(std::size_t titles);

    bool knowsTitles = false; ///< since there was a list
};

/// Looks what packs are left for the reader. Succeeds with two or more, which the target then shows.
struct ActionUpdatePackProducts : ActionCall<DTOActionUpdatePackProducts, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override;
    void callback(PageItem& target) override;
};

struct ActionVerifyConnectivity : ActionCall<DTOActionVerifyConnectivity, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Whether files of the store are on the device.
struct ActionVerifyIfTheFileWasDownloaded : ActionCall<DTOActionVerifyIfTheFileWasDownloaded> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

} // namespace pagemoor
