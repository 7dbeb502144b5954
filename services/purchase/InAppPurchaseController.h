#pragma once

#include "services/IWSResponse.h"

#include <map>
#include <vector>

namespace pagemoor {

/// Speaks with the device's billing. One purchase or restore is under way at a time.
class InAppPurchaseController {
public:
    static InAppPurchaseController& sharedController();

    /// Prices come on the store-request bus.
    void requestProducts(const std::vector<std::string>& ids);
    void purchaseProduct(const std::string& id, IWSResponse* receiver);
    /// Asks the reader first.
    void restoreProducts(const std::string& title, const std::string& message, IWSResponse* receiver);
    /// The last price that was heard of, or 0.
    float getPriceFromInAppPurchase(const std::string& id) const;

    // --- Answers
    void onProductSuccessfullyRequested(const std::string& id, float price);
    void onPurchaseSuccess(const std::string& id, const std::string& purchase,
                           const std::string& transaction);
    void onPurchaseFailed();
    /// The ids, each followed by ";".
    void onProductsRestored(bool success, const std::string& ids);

private:
    InAppPurchaseController() = default;

    PendingResponse pending;
    std::map<std::string, float> prices;
};

} // namespace pagemoor
