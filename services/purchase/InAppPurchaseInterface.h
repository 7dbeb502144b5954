#pragma once

#include "DTO/store/StoreProducts.h"
#include "services/catalogue/PMRequestController.h"
#include "services/shared/IWSResponse.h"

#include <cstdint>
#include <map>

namespace pagemoor {

/// The shop: sells products through the device's billing, and remembers what the reader has.
class InAppPurchaseInterface : public PMRequestListener {
public:
    static InAppPurchaseInterface& sharedInstance();
    /// Nobody waits for it any more, and no price is known.
    void clear() { *this = {}; }

    // --- Prices come on the store-request bus.
    void requestProducts(const std::vector<std::string>& ids);
    void requestProducts(const BSProducts& products);
    void requestProduct(const std::string& id) { requestProducts(std::vector{id}); }
    /// The last price that was heard of, or 0.
    float getPriceFromInAppPurchase(const std::string& id) const;

    /// A title is fetched as soon as it is bought. Tells the reader when the server is out of reach; the
    /// receiver is not answered then.
    void purchaseProduct(const std::string& id, IWSResponse* receiver);
    /// Asks the reader, in the usual words, and downloads nothing.
    void restoreProducts(IWSResponse* receiver);
    void restoreProducts(IWSResponse* receiver, const std::string& title, const std::string& message,
                         bool downloadToo);
    /// The reader has the product from now on, whoever says so. What was bought just now has a receipt.
    void keepProduct(const std::string& id, bool downloadToo, const std::string& receipt = {});

    bool IsInAppPurchaseEnabled() const { return true; }
    /// Parents lock purchases by the gate of the page, never here.
    bool getLockStatus() const { return false; }
    void setLockStatus(bool locked);

    // --- What the billing answers
    void onProductSuccessfullyRequested(const std::string& id, float price);
    void onPurchaseSuccess(const std::string& id, const std::string& receipt, const std::string& transaction);
    void onPurchaseFailed();
    /// The ids, each followed by ";".
    void onProductsRestored(bool success, const std::string& ids);

    void onSingleProductListRequestSuccess(const BSProducts& products, bool fromCache) override;

private:
    InAppPurchaseInterface() = default;
    void keepPack(const DTOPackProduct& pack, bool downloadToo, const std::string& receipt);

    struct Buyer {
        std::string id; ///< of what he buys
        std::int64_t asked;
        PendingResponse response;
    };
    void answer(std::vector<Buyer>::iterator buyer, bool isSold);

    /// The billing serves one after the other, and does not say whom it refuses: whoever still waits when
    /// another one asks was forgotten.
    std::vector<Buyer> buyers;
    PendingResponse restoring;
    std::vector<std::string> unlisted; ///< to be fetched once the store tells what they are
    bool downloadsRestored = false;
    std::map<std::string, float> prices;
};

inline InAppPurchaseInterface& billing() { return InAppPurchaseInterface::sharedInstance(); }

} // namespace pagemoor
