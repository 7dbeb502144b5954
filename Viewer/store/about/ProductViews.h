#pragma once

#include "DTO/store/DTOPackProductsView.h"
#include "DTO/store/DTOSingleProductView.h"
#include "DTO/store/DTOSubscriptionProductsView.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "Viewer/store/IUpdateable.h"
#include "Viewer/store/StoreButtons.h"
#include "Viewer/text/Text.h"
#include "services/catalogue/PMRequestController.h"

#include <map>

/// Panels that offer something to buy: the covers of what it is, the price, and a button. They are filled
/// when the popup around them opens.
namespace pagemoor {

class BaseProductView : public PageItem, public IPopupItem, public PMRequestListener {
public:
    BaseProductView(Page& page, Ptr<DTOBaseProductView> dto);

    void onPopupOpen() override { populate(); }
    void onInAppPurchaseSuccesfullyRequested(const std::string& sku, float price) override;
    std::vector<PageItem*> getOrderedItems() override;

protected:
    virtual void populate() = 0;
    /// Side by side. What has not come yet is left out.
    void showIcons(const BSProducts& products, float y);
    /// What the view sells from now on, for the price of the catalogue until the store tells its own.
    void offer(const DTOBaseProduct& product, bool isInAppPurchase);
    void showPrice(const std::string& text);

    std::string inAppId; ///< of what is offered

private:
    Ptr<PMScrollContainer> itemContainer; ///< null when the description has none
    Ptr<PurchaseButton> purchaseButton;
    Ptr<Text> priceText;
};

/// The title that a popup is about.
class SingleProductView : public BaseProductView {
public:
    SingleProductView(Page& page, Ptr<DTOSingleProductView> dto, Ptr<DTOBSProduct> product)
        : BaseProductView(page, std::move(dto)), product(std::move(product)) {}
    void onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) override;

protected:
    void populate() override;

private:
    Ptr<DTOBSProduct> product;
};

/// The pack that is on offer.
class PackProductsView : public BaseProductView, public IUpdateable {
public:
    PackProductsView(Page& page, Ptr<DTOPackProductsView> dto) : BaseProductView(page, std::move(dto)) {}
    /// There is another pack, or the reader has bought some of it.
    void updateItem() override { populate(); }

protected:
    void populate() override;
};

/// Subscriptions side by side, the shortest first.
class SubscriptionProductsView : public BaseProductView {
public:
    SubscriptionProductsView(Page& page, Ptr<DTOSubscriptionProductsView> dto)
        : BaseProductView(page, std::move(dto)) {}
    void onInAppPurchaseSuccesfullyRequested(const std::string& sku, float price) override;
    std::vector<PageItem*> getOrderedItems() override;

protected:
    void populate() override;

private:
    void addIcons();
    /// Answers how wide its button is; 0 when something of it could not be made.
    float addSubscription(const DTOSubscriptionProduct& subscription, float x);

    bool populated = false;
    std::vector<Ptr<PageItem>> items;
    std::map<std::string, Ptr<Text>> prices; ///< by in-app id
};

} // namespace pagemoor
