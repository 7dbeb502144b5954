#pragma once

#include "DTO/store/DTOInAppPurchaseButton.h"
#include "DTO/store/DTOLockButton.h"
#include "DTO/store/DTORestoreButton.h"
#include "DTO/store/DTOUrlPurchaseButton.h"
#include "DTO/store/StoreProducts.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

/// Leads to a purchase. The purchase itself is an action of the button.
class PurchaseButton : public BaseButton {
public:
    PurchaseButton(Page& page, Ptr<DTOPurchaseButton> dto) : BaseButton(page, std::move(dto)) {}
    /// The kind that sells this title, with the look of the description; null for what is bought already.
    static Ptr<PageItem> createForProduct(Page& page, const Ptr<DTOPageItem>& look,
                                          const Ptr<DTOBSProduct>& product);
    static Ptr<PurchaseButton> create(Page& page, const Ptr<DTOPurchaseButton>& look,
                                      const DTOBaseProduct& product, bool isInAppPurchase);
    /// Leads to another product from now on.
    virtual void sell(const DTOBaseProduct& product) = 0;
};

/// Buys a product through the device's billing.
class InAppPurchaseButton : public PurchaseButton {
public:
    InAppPurchaseButton(Page& page, Ptr<DTOPurchaseButton> look, std::string sku);
    static Ptr<InAppPurchaseButton> inAppPurchaseButtonWithDTO(Page& page, Ptr<DTOInAppPurchaseButton> dto) {
        return make<InAppPurchaseButton>(page, dto, dto->getAppleId());
    }

    void sell(const DTOBaseProduct& product) override { sku = product.inAppId; }
    /// What a button sells. One that names nothing confirms what was touched before it in the same book. ""
    /// for nothing.
    static std::string findProduct(const PageItem& button);
    bool pageitemOnTouchBegan(Point point) override;
    void onButtonPressed() override;

private:
    std::string sku;
};

/// Leads to the address where a title is sold.
class UrlPurchaseButton : public PurchaseButton {
public:
    UrlPurchaseButton(Page& page, Ptr<DTOPurchaseButton> look, std::string url)
        : PurchaseButton(page, std::move(look)), url(std::move(url)) {}
    static Ptr<UrlPurchaseButton> urlPurchaseButtonWithDTO(Page& page, Ptr<DTOUrlPurchaseButton> dto) {
        return make<UrlPurchaseButton>(page, dto, dto->getUrl());
    }
    const std::string& getUrl() const { return url; }
    void sell(const DTOBaseProduct& product) override { url = product.storeUrl; }

private:
    std::string url;
};

/// Its actions bring back what the reader has bought before.
class RestoreButton : public BaseButton {
public:
    RestoreButton(Page& page, Ptr<DTORestoreButton> dto) : BaseButton(page, std::move(dto)) {}
};

/// Looks locked after a touch, until it is held. It locks nothing.
class LockButton : public BaseButton {
public:
    LockButton(Page& page, Ptr<DTOLockButton> dto);

    /// Remembers it too.
    void setLocked(bool locked);
    bool pageitemOnTouchBegan(Point point) override;
    void onButtonPressed() override;

private:
    std::int64_t touchBegan = 0; ///< on the processor's clock
};

} // namespace pagemoor
