#pragma once

#include "DTO/store/DTOInAppPurchaseButton.h"
#include "DTO/store/DTOLockButton.h"
#include "DTO/store/DTORestoreButton.h"
#include "DTO/store/DTOUrlPurchaseButton.h"
#include "DTO/store/StoreProducts.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

/// A button that offers a product for sale. The payment is started by an `ActionPurchase`, which the book
/// attaches to the button.
class PurchaseButton : public BaseButton {
public:
    PurchaseButton(Page& page, Ptr<DTOPurchaseButton> record) : BaseButton(page, std::move(record)) {}
    /// Creates a button that sells `product` and looks as `buttonRecord` defines. Returns null if the reader
    /// has already bought the product.
    static Ptr<PageItem> createForProduct(Page& page, const Ptr<DTOPageItem>& buttonRecord,
                                          const Ptr<DTOBSProduct>& product);
    static Ptr<PurchaseButton> create(Page& page, const Ptr<DTOPurchaseButton>& buttonRecord,
                                      const DTOBaseProduct& product, bool isInAppPurchase);
    /// Changes the product that the button sells.
    virtual void setProduct(const DTOBaseProduct& product) = 0;
};

/// A button that sells a product through the billing service of the device.
class InAppPurchaseButton : public PurchaseButton {
public:
    InAppPurchaseButton(Page& page, Ptr<DTOPurchaseButton> record, std::string productSku);
    static Ptr<InAppPurchaseButton> inAppPurchaseButtonWithDTO(Page& page,
                                                               Ptr<DTOInAppPurchaseButton> record) {
        return make<InAppPurchaseButton>(page, record, record->getAppleId());
    }

    void setProduct(const DTOBaseProduct& product) override { sku = product.inAppId; }
    /// Returns the in-app id of the product that `button` sells. Some buttons have no product of their own
    /// and only confirm a purchase. For such a button, returns the product of the purchase button that the
    /// reader touched last. Returns an empty text if there is no product.
    static std::string findInAppId(const PageItem& button);
    bool pageitemOnTouchBegan(Point point) override;
    void onButtonPressed() override;

private:
    std::string sku;
};

/// A button that opens the web page on which a title is sold.
class UrlPurchaseButton : public PurchaseButton {
public:
    UrlPurchaseButton(Page& page, Ptr<DTOPurchaseButton> record, std::string url)
        : PurchaseButton(page, std::move(record)), url(std::move(url)) {}
    static Ptr<UrlPurchaseButton> urlPurchaseButtonWithDTO(Page& page, Ptr<DTOUrlPurchaseButton> record) {
        return make<UrlPurchaseButton>(page, record, record->getUrl());
    }
    const std::string& getUrl() const { return url; }
    void setProduct(const DTOBaseProduct& product) override { url = product.storeUrl; }

private:
    std::string url;
};

/// A button that restores earlier purchases. The book attaches the necessary action to the button.
class RestoreButton : public BaseButton {
public:
    RestoreButton(Page& page, Ptr<DTORestoreButton> record) : BaseButton(page, std::move(record)) {}
};

/// A button that was meant to prevent purchases by children. It only looks locked after a touch, and does not
/// prevent anything.
class LockButton : public BaseButton {
public:
    LockButton(Page& page, Ptr<DTOLockButton> record);

    /// Changes the look of the button, and saves the state in the reader's settings.
    void setLocked(bool locked);
    bool pageitemOnTouchBegan(Point point) override;
    void onButtonPressed() override;

private:
    std::int64_t touchStartTime = 0; ///< in microseconds
};

} // namespace pagemoor
