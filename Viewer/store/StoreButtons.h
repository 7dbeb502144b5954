#pragma once

#include "DTO/store/DTOInAppPurchaseButton.h"
#include "DTO/store/DTORestoreButton.h"
#include "DTO/store/DTOUrlPurchaseButton.h"
#include "DTO/store/StoreProducts.h"
#include "DTO/widget/DTOLockButton.h"
#include "Viewer/control/BaseButton.h"

namespace pagemoor {

/// Leads to a purchase. The purchase itself is an action of the button.
class PurchaseButton : public BaseButton {
public:
    PurchaseButton(BasePage& page, Ptr<DTOPurchaseButton> dto) : BaseButton(page, std::move(dto)) {}
    /// The kind that sells this title, with the look of the description; null for what is bought already.
    static Ptr<PageItem> createForProduct(BasePage& page, const Ptr<DTOPageItem>& look,
                                          const Ptr<DTOBSProduct>& product);
    static Ptr<PurchaseButton> create(BasePage& page, const Ptr<DTOPurchaseButton>& look,
                                      const DTOBaseProduct& product, bool isInAppPurchase);
    /// Leads to another product from now on.
    virtual void sell(const DTOBaseProduct& product) = 0;
};

/// Buys a product through the device's billing.
class InAppPurchaseButton : public PurchaseButton {
public:
    InAppPurchaseButton(BasePage& page, Ptr<DTOPurchaseButton> look, std::string sku);
    static Ptr<InAppPurchaseButton> inAppPurchaseButtonWithDTO(BasePage& page,
                                                               Ptr<DTOInAppPurchaseButton> dto) {
        return make<InAppPurchaseButton>(page, dto, dto->getAppleId());
    }

    void sell(const DTOBaseProduct& product) override { sku = product.inAppId; }
    /// What a button sells. A plain one only confirms what was touched before it. "" for nothing.
    static std::string findProduct(const PageItem& button);
    bool pageitemOnTouchBegan(Point point) override;
    void onButtonPressed() override;

private:
    std::string sku;
};

/// Leads to the address where a title is sold.
class UrlPurchaseButton : public PurchaseButton {
public:
    UrlPurchaseButton(BasePage& page, Ptr<DTOPurchaseButton> look, std::string url)
        : PurchaseButton(page, std::move(look)), url(std::move(url)) {}
    static Ptr<UrlPurchaseButton> urlPurchaseButtonWithDTO(BasePage& page, Ptr<DTOUrlPurchaseButton> dto) {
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
    RestoreButton(BasePage& page, Ptr<DTORestoreButton> dto) : BaseButton(page, std::move(dto)) {}
};

/// Locks the store at a touch, and opens it again when it is held.
class LockButton : public BaseButton {
public:
    LockButton(BasePage& page, Ptr<DTOLockButton> dto);

    /// Remembers it too.
    void setLocked(bool locked);
    bool pageitemOnTouchBegan(Point point) override;
    void onButtonPressed() override;

private:
    std::int64_t touchBegan = 0; ///< on the processor's clock
};

} // namespace pagemoor
