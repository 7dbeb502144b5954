#include "Viewer/store/about/ProductViews.h"

#include "DTO/util/AssertError.h"
#include "Viewer/store/StoreNotices.h"
#include "Viewer/store/Vuruzuzor.h"
#include "services/catalogue/DBInterface.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/WSProductInterface.h"
#include "services/purchase/InAppPurchaseInterface.h"
#include "services/shared/PMResourceManager.h"
#include "services/shared/RunningBook.h"
#include "utility/Numbers.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

namespace {

/// Creates the icon of a title with its lower left corner as anchor point. Returns null if the icon is not on
/// the device.
Ptr<Sprite> createIcon(Page& page, const DTOBSProduct& product) {
    auto look = make<DTOSprite>();
    look->setAnchorX(0);
    look->setAnchorY(0);
    return PMResourceManager::fileAlreadyInDevice(product.iconPath)
               ? createSpriteWithImage(page, look, PMResourceManager::getFilePath(product.iconPath))
               : nullptr;
}

} // namespace

BaseProductView::BaseProductView(Page& page, Ptr<DTOBaseProductView> record) : PageItem(page, record) {
    if (!record->getItemContainer()) {
        showAssertError("Viewer/pm/book/page/item/Vuruzuzor/BaseProductView", "addItemContainer", 92,
                        "This item shows nothing, because it has no \"Item Container\"");
        return;
    }
    itemContainer = make<PMScrollContainer>(getPage(), record->getItemContainer());
    addChild(itemContainer, itemContainer->getDepth());
}

std::vector<PageItem*> BaseProductView::getOrderedItems() {
    return {itemContainer.get(), purchaseButton.get(), priceText.get()};
}

void BaseProductView::showIcons(const BSProducts& products, float y) {
    if (!itemContainer) return;
    itemContainer->clear();
    std::vector<Ptr<PageItem>> icons;
    float x = 0;
    for (const auto& product : products) {
        auto icon = createIcon(getPage(), *product);
        if (!icon) continue;
        icon->setPosition({x, y});
        x += float(icon->getWidth());
        icons.push_back(icon);
    }
    itemContainer->addItemList(icons);
}

void BaseProductView::offerProduct(const DTOBaseProduct& product, bool isInAppPurchase) {
    auto look = getDTOAs<DTOBaseProductView>()->getPurchaseButton();
    inAppId = product.inAppId;
    // Keep the existing button, because it may be in the middle of a purchase.
    if (purchaseButton) {
        purchaseButton->setProduct(product);
    } else if (look) {
        purchaseButton = PurchaseButton::create(getPage(), look, product, isInAppPurchase);
        if (!purchaseButton) return; // the reader has already bought the product
        addChild(purchaseButton, purchaseButton->getDepth());
    }
    if (!product.price.empty()) showPrice(Vuruzuzor::getFormattedPriceForProduct(product.price));
    billing().requestProduct(inAppId);
}

void BaseProductView::showPrice(const std::string& text) {
    auto look = getDTOAs<DTOBaseProductView>()->getPriceText();
    if (!look) return;
    if (!priceText) {
        priceText = Text::textWithDTO(getPage(), look);
        addChild(priceText, priceText->getDepth());
    }
    priceText->updateText(text);
}

void BaseProductView::onInAppPurchaseSuccesfullyRequested(const std::string& sku, float price) {
    if (!sku.empty() && sku == inAppId) showPrice(Vuruzuzor::getFormattedPriceForProduct(price));
}

// --- One title

void SingleProductView::populate() {
    showIcons({product}, 0);
    offerProduct(*product, product->isInAppPurchase);
    const std::string& sku = product->standaloneId.empty() ? product->inAppId : product->standaloneId;
    if (!product->isInAppPurchase && !sku.empty()) WSProductInterface::getPriceFromItunes(sku);
}

void SingleProductView::onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) {
    if (!sku.empty() && sku == product->standaloneId)
        showPrice(Vuruzuzor::getFormattedPriceForProduct(price));
}

// --- A pack

void PackProductsView::populate() {
    auto record = getDTOAs<DTOBaseProductView>();
    runActionById(record->getActionBeforeLoad());
    auto pack = DBResponseManager::getPackProductFromCacheByInAppId(Vuruzuzor::currentPackInAppId);
    if (!pack) return;
    constexpr float iconY = 50;
    showIcons(pack->products, iconY);
    offerProduct(*pack, true);
    scheduleOnce("loaded", 0.5f,
                 [this](float) { runActionById(getDTOAs<DTOBaseProductView>()->getActionAfterLoad()); });
}

// --- Subscriptions

void SubscriptionProductsView::populate() {
    if (std::exchange(populated, true)) return;
    auto subscriptions = DBInterface::sharedInstance().getSubscriptionProductList();
    std::erase_if(subscriptions, [](const auto& one) { return !PMStringUtil::ParseBool(one->enabled); });
    std::ranges::stable_sort(subscriptions, {},
                             [](const auto& one) { return kiv::util::toInt(one->monthsNumber); });
    removeAllChildren();
    addIcons();

    auto look = getDTOAs<DTOSubscriptionProductsView>();
    auto button = look->getSubscriptionButton();
    if (!button || subscriptions.empty()) return;
    const float width = make<InAppPurchaseButton>(getPage(), button, "")->getContentSize().width;
    const auto count = float(subscriptions.size());
    const float gap = (float(look->getItemWidth()) - width * count) / (count + 1);
    float x = gap;
    for (const auto& subscription : subscriptions)
        if (float taken = addSubscription(*subscription, x + float(look->getItemOffset())); taken > 0)
            x += gap + taken;
}

void SubscriptionProductsView::addIcons() {
    auto look = getDTOAs<DTOSubscriptionProductsView>();
    int shown = 0;
    for (const auto& product :
         DBInterface::sharedInstance().getSingleProductList(RunningBook::shared().getLanguage())) {
        if (shown == look->getIconsToShow()) break;
        auto icon = createIcon(getPage(), *product);
        if (!icon) continue;
        ++shown;
        icon->setScaleX(float(look->getIconWidth()) / float(icon->getWidth()));
        icon->setScaleY(float(look->getIconHeight()) / float(icon->getHeight()));
        icon->setPosition(
            {float(shown) * (float(look->getIconWidth()) - 10),
             float(look->getItemHeight()) + float(look->getIconOffset()) + (shown % 2 ? 0 : 20)});
        addChild(icon);
    }
}

float SubscriptionProductsView::addSubscription(const DTOSubscriptionProduct& subscription, float x) {
    auto look = getDTOAs<DTOSubscriptionProductsView>();
    if (!look->getPriceText() || !look->getMonthsText() || !look->getMonthsNumberText()) return 0;
    const Point place{x, float(look->getItemHeight())};
    auto add = [&](const Ptr<PageItem>& item) {
        item->setPosition(item->getPosition() + place);
        addChild(item, item->getDepth());
        items.push_back(item);
    };
    auto addText = [&](const Ptr<DTOText>& record, const std::string& words) {
        auto text = Text::textWithDTO(getPage(), record);
        text->updateText(words);
        add(text);
        return text;
    };
    auto button = make<InAppPurchaseButton>(getPage(), look->getSubscriptionButton(), subscription.inAppId);
    add(button);
    if (look->getSprite()) add(make<Sprite>(getPage(), look->getSprite()));
    priceTexts[subscription.inAppId] = addText(look->getPriceText(), "$ " + subscription.price);
    addText(look->getMonthsText(),
            subscription.monthsNumber == "1" ? look->getSingleMonth() : look->getManyMonths());
    addText(look->getMonthsNumberText(), subscription.monthsNumber);
    return button->getContentSize().width;
}

void SubscriptionProductsView::onInAppPurchaseSuccesfullyRequested(const std::string& sku, float price) {
    auto text = priceTexts.find(sku);
    if (text == priceTexts.end()) return;
    char amount[32];
    std::snprintf(amount, sizeof amount, "$ %.2f", double(price));
    text->second->updateText(amount);
}

std::vector<PageItem*> SubscriptionProductsView::getOrderedItems() { return getPointers(items); }

} // namespace pagemoor
