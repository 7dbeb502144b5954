#pragma once

#include "DTO/store/StoreProducts.h"
#include "services/catalogue/PMRequestController.h"
#include "services/shared/IWSResponse.h"

#include <cstdint>
#include <map>

namespace pagemoor {

/// Sells products through the billing service of the device, and saves which products the reader owns. See
/// `DownloadManager` for all steps of a purchase.
class InAppPurchaseInterface : public PMRequestListener {
public:
    static InAppPurchaseInterface& sharedInstance();
    /// Discards the pending purchases and the known prices.
    void clear() { *this = {}; }

    // --- Prices. `PMRequestListener` receives the requested prices.
    void requestProducts(const std::vector<std::string>& ids);
    void requestProducts(const BSProducts& products);
    void requestProduct(const std::string& id) { requestProducts(std::vector{id}); }
    /// Returns the last known price, or 0.
    float getPriceFromInAppPurchase(const std::string& id) const;

    /// Starts the purchase of a product. A title is downloaded automatically when it is bought. If the server
    /// cannot be reached, shows a message, and the receiver gets no response.
    void purchaseProduct(const std::string& id, IWSResponse* receiver);
    /// The next two functions ask the reader whether earlier purchases should be restored. The first function
    /// never downloads the restored titles.
    void restoreProducts(IWSResponse* receiver);
    void restoreProducts(IWSResponse* receiver, const std::string& title, const std::string& message,
                         bool downloadToo);
    /// Saves that the reader owns a product, and notifies the listeners. `receipt` is empty if the billing
    /// service has sent none.
    void addOwnedProduct(const std::string& id, bool downloadToo, const std::string& receipt = {});
    /// Does the same as `addOwnedProduct`, but does not notify the listeners. If several products are added,
    /// the caller must notify them once after the last product, because the store then updates all of its
    /// titles.
    void saveOwnedProduct(const std::string& id, bool downloadToo, const std::string& receipt = {});

    bool IsInAppPurchaseEnabled() const { return true; }
    /// Always returns false. This lock is not used, because a parental gate on the page protects purchases.
    bool getLockStatus() const { return false; }
    void setLockStatus(bool locked);

    // --- Called by the Java side, with the responses of the billing service
    void onProductSuccessfullyRequested(const std::string& id, float price);
    void onPurchaseSuccess(const std::string& id, const std::string& receipt, const std::string& transaction);
    void onPurchaseFailed();
    /// `ids` contains the ids of the products, with a ";" after each id.
    void onProductsRestored(bool success, const std::string& ids);

    void onSingleProductListRequestSuccess(const BSProducts& products, bool fromCache) override;

private:
    InAppPurchaseInterface() = default;
    void addOwnedPack(const DTOPackProduct& pack, bool downloadToo, const std::string& receipt);

    struct PendingPurchase {
        std::string inAppId;
        std::int64_t startTime;
        PendingResponse response;
    };
    void sendResponse(std::vector<PendingPurchase>::iterator purchase, bool isSold);

    /// The purchases without a response. If a purchase fails, the billing service does not report which one.
    /// The failure is assigned to the last purchase, because the billing service handles only one purchase at
    /// a time.
    std::vector<PendingPurchase> pendingPurchases;
    PendingResponse restoreResponse; ///< the response to the last call of `restoreProducts`
    /// Products that were bought, but are not in the catalogue yet. They are downloaded when the catalogue
    /// contains them.
    std::vector<std::string> productsNotInCatalogue;
    bool downloadsRestoredTitles = false;
    std::map<std::string, float> prices;
};

inline InAppPurchaseInterface& billing() { return InAppPurchaseInterface::sharedInstance(); }

} // namespace pagemoor
