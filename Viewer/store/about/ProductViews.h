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

/// Panels that offer products for sale inside a popup. A panel shows the icons of the titles, the price and a
/// purchase button. It gets this content when the popup opens.
namespace pagemoor {

class BaseProductView : public PageItem, public IPopupItem, public PMRequestListener {
public:
    BaseProductView(Page& page, Ptr<DTOBaseProductView> record);

    void onPopupOpen() override { populate(); }
    /// Called when the billing service has reported the current price of a product.
    void onInAppPurchaseSuccesfullyRequested(const std::string& sku, float price) override;
    std::vector<PageItem*> getOrderedItems() override;

protected:
    virtual void populate() = 0;
    /// Shows the icons in a row. Icons that are not on the device are omitted.
    void showIcons(const BSProducts& products, float y);
    /// Sets the product that the panel sells. The price from the store's list is shown until the billing
    /// service reports the current price. If `isInAppPurchase` is false, the purchase button opens the web
    /// page on which the product is sold.
    void offerProduct(const DTOBaseProduct& product, bool isInAppPurchase);
    void showPrice(const std::string& text);

    std::string inAppId; ///< the in-app id of the product that the panel sells

private:
    Ptr<PMScrollContainer> itemContainer; ///< null if the book defines no "Item Container"
    Ptr<PurchaseButton> purchaseButton;
    Ptr<Text> priceText;
};

/// A panel that offers the title whose details the popup shows.
class SingleProductView : public BaseProductView {
public:
    SingleProductView(Page& page, Ptr<DTOSingleProductView> record, Ptr<DTOBSProduct> product)
        : BaseProductView(page, std::move(record)), product(std::move(product)) {}
    /// Called when the store has reported the price of a separate app that contains only one title.
    void onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) override;

protected:
    void populate() override;

private:
    Ptr<DTOBSProduct> product;
};

/// A panel that offers a pack of titles.
class PackProductsView : public BaseProductView, public IUpdateable {
public:
    PackProductsView(Page& page, Ptr<DTOPackProductsView> record)
        : BaseProductView(page, std::move(record)) {}
    /// Called by an action of the book, for example after the reader has bought titles of the pack. Shows the
    /// pack that the store currently offers.
    void updateItem() override { populate(); }

protected:
    void populate() override;
};

/// A panel that offers subscriptions side by side. The shortest subscription is on the left.
class SubscriptionProductsView : public BaseProductView {
public:
    SubscriptionProductsView(Page& page, Ptr<DTOSubscriptionProductsView> record)
        : BaseProductView(page, std::move(record)) {}
    void onInAppPurchaseSuccesfullyRequested(const std::string& sku, float price) override;
    std::vector<PageItem*> getOrderedItems() override;

protected:
    void populate() override;

private:
    void addIcons();
    /// Adds the button and the texts of a subscription at the position `x`. Returns the width of the button,
    /// or 0 if the book does not define all texts.
    float addSubscription(const DTOSubscriptionProduct& subscription, float x);

    bool populated = false;
    std::vector<Ptr<PageItem>> items;
    std::map<std::string, Ptr<Text>> priceTexts; ///< the key is the in-app id of the subscription
};

} // namespace pagemoor
