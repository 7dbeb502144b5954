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

/// Actions for the pages on which titles are sold.
namespace pagemoor {

/// Buys the title of a purchase button, or opens the web page on which the title is sold. While the store
/// offers a pack of titles, an action with "Buy If Final Product" does not buy the title. It starts the
/// "Actions If Not Final Product" instead.
struct ActionPurchase : ActionCall<DTOActionPurchase, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
    using ActionWithCondition::onSuccess;
    void onSuccess() override;
    void onFailure(const std::string& title, const std::string& message) override;

private:
    bool isPackOffered() const;
    void runPurchaseAction(PageItem& target);
    void runActionAfterPurchase() const;
};

struct ActionRestorePurchased : ActionCall<DTOActionRestorePurchased, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Buys all titles that the reader does not own yet, as a single product.
class ActionPurchaseAllMissingApps
    : public ActionCall<DTOActionPurchaseAllMissingApps, PageItem, ActionWithCondition>,
      public PMRequestListener,
      public InAppPurchaseEventListener {
public:
    ActionPurchaseAllMissingApps(PageItem& owner, const Ptr<Record>& record);
    void callback(PageItem& target) override;
    void onSingleProductListRequestSuccess(const BSProducts& products, bool fromCache) override;
    void onProductListChanged() override;

private:
    /// Returns the id of the product that contains this number of titles.
    static std::string getInAppIdForPack(std::size_t titles);

    bool hasTitleList = false; ///< whether the list of titles has arrived
};

/// Updates the list of titles that the reader can still buy in a pack. If the list contains two or more
/// titles, the action succeeds, and the target shows the new list.
struct ActionUpdatePackProducts : ActionCall<DTOActionUpdatePackProducts, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override;
    void callback(PageItem& target) override;
};

struct ActionVerifyConnectivity : ActionCall<DTOActionVerifyConnectivity, PageItem, ActionWithCondition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Starts one action if all listed files are on the device, and another action if a file is missing.
struct ActionVerifyIfTheFileWasDownloaded : ActionCall<DTOActionVerifyIfTheFileWasDownloaded> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

} // namespace pagemoor
