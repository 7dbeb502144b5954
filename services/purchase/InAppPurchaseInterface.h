#pragma once

#include "DTO/store/StoreProducts.h"
#include "services/IWSResponse.h"

namespace pagemoor {

/// What the billing says of a product.
enum class EPurchaseStatus {
    None = 0,
    Interrupted = 1,
    Purchased = 2,
    Failed = 4,
    Cancelled = 5,
    Restored = 6
};

/// Sells products, and remembers what the reader has.
class InAppPurchaseInterface {
public:
    static InAppPurchaseInterface& sharedInstance();

    // --- Prices come on the store-request bus.
    void requestProducts(const std::vector<std::string>& ids);
    void requestProducts(const BSProducts& products);
    void requestProduct(const std::string& id) { requestProducts(std::vector{id}); }
    void getPriceFromInAppPurchase(const std::string& id);

    /// Tells the reader when the server is out of reach; the receiver is not answered then.
    void purchaseProduct(const std::string& id, IWSResponse* receiver);
    void downloadSingleProduct(const Ptr<DTOBSProduct>& product);

    /// Asks the reader, in the usual words, and downloads nothing.
    void restoreProducts(IWSResponse* receiver);
    void restoreProducts(IWSResponse* receiver, const std::string& title, const std::string& message,
                         bool downloadToo);
    bool hasAlreadyRestored() const;

    bool IsInAppPurchaseEnabled() const { return true; }
    /// Parents lock purchases by the gate of the page, never here.
    bool getLockStatus() const { return false; }
    void setLockStatus(bool locked);

    void updatePurchaseStatus(EPurchaseStatus status, const std::string& id, const std::string& purchase = {},
                              const std::string& transaction = {});

    /// Of the purchase button that was touched last.
    std::string currentProductId;
    /// Whether a title is fetched once it belongs to the reader. Each purchase and restore decides anew.
    bool hasToDownload = true;

private:
    InAppPurchaseInterface() = default;
    void keepProduct(EPurchaseStatus status, const Ptr<DTOBaseProduct>& product, const std::string& purchase);
    void keepPack(EPurchaseStatus status, const DTOPackProduct& pack, const std::string& purchase);

    EPurchaseStatus lastStatus = EPurchaseStatus::None;
};

} // namespace pagemoor
