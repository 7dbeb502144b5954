#include "Viewer/store/Vuruzuzor.h"

#include "Viewer/book/Page.h"
#include "Viewer/item/ItemFactory.h"
#include "Viewer/item/Kinds.h"
#include "Viewer/store/StoreButtons.h"
#include "Viewer/store/about/ProductDetails.h"
#include "Viewer/store/about/ProductViews.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/TitlePaths.h"
#include "services/catalogue/WSProductInterface.h"
#include "services/shared/PMResourceManager.h"
#include "services/shared/StoreMessages.h"
#include "utility/Numbers.h"

#include <cmath>

namespace pagemoor {

std::string Vuruzuzor::currentPackInAppId;

namespace {

constexpr int retries = 5;
/// How far back to look for a cover.
constexpr int olderVersions = 100;

WeakPtr<Vuruzuzor> instance;

} // namespace

Vuruzuzor::Vuruzuzor(Page& page, Ptr<DTOBookshelf> description)
    : PageItemContainer(page, description),
      texts(page, description->getConnectionErrorTextId(),
            ItemFactory::sharedInstance().factoryPageItem(getPage(), description->getLoadingText())) {
    instance = this;
    adopt(texts.getLoadingText());
    adopt(BadConnectionWarning::createWithDTO(getPage(), description->getBadConnectionWarning()));
    if (description->getAppsContainer()) {
        appsContainer = make<PMScrollContainer>(getPage(), description->getAppsContainer());
        adopt(appsContainer);
    }
    scheduleOnce("populateContainer", 0, [this](float) { populateContainer(); });
    scheduleOnce("downloadStripes", 0.2f,
                 [this](float) { BookshelfScrollItem::downloadStripesIfNecessary(getId()); });
}

Vuruzuzor* Vuruzuzor::getInstance() { return instance.get(); }

void Vuruzuzor::onEnter() {
    PageItemContainer::onEnter();
    if (auto known = getKnownProducts(); !known.empty() && !hasList)
        onSingleProductListRequestSuccess(known, true);
}

// --- The catalogue

BSProducts Vuruzuzor::getKnownProducts() const { return DBResponseManager::getSingleProductListFromCache(); }
void Vuruzuzor::populateContainer() { WSProductInterface::getSingleProductList(); }

void Vuruzuzor::onSingleProductListRequestSuccess(const BSProducts& received, bool) {
    if (hasList) return onProductListChanged(); // there may be new versions
    auto products = DBResponseManager::excludeProductsWithoutMandatoryFields(received);
    hasList = std::ranges::any_of(products, &DTOBSProduct::isListed);
    fillAppsOnContainerFromLeftToRightTopToBottom(BookshelfScrollItem::leaveOutShown(products, gridItems));
    if (!hasList && gridItems.empty()) return texts.showConnectionErrorText();
    texts.hideLoadingText();
    texts.hideConnectionErrorText();
}

void Vuruzuzor::onSingleProductListRequestFail(const std::string&, bool) {
    if (failedRequests < retries) {
        ++failedRequests;
        return WSProductInterface::getSingleProductList();
    }
    NetworkStatusInterface::sharedInstance().registerForNotification(this);
    if (gridItems.empty()) texts.showConnectionErrorText();
    scheduleOnce("askAgain", ListTexts::patience, [this](float) { handleConnectionChanged(true); });
}

void Vuruzuzor::handleConnectionChanged(bool reachable) {
    // Titles that wait for a new version open only when the store has told which it has.
    if (reachable && !(hasList && DBResponseManager::isListUpToDate())) populateContainer();
}

void Vuruzuzor::onAppVersionValidated(bool valid) {
    if (!valid) StoreMessages::showBSNeedUpdateMessage();
}

// --- The grid

void Vuruzuzor::fillAppsOnContainerFromLeftToRightTopToBottom(const BSProducts& products) {
    auto description = getDTOAs<DTOBookshelf>();
    auto look = description->getBookShelfItemTemplate();
    int columns = description->getMaxColumns();
    if (columns < 1 || !look || !appsContainer) return;
    const int rowHeight = int(description->getRowOffset()) + look->getItemHeight();
    const int columnWidth = int(description->getColumnOffset());
    const Point first{description->getInitialPositionX(), description->getInitialPositionY()};
    const std::size_t shown = gridItems.size();
    for (const auto& product : products) {
        int index = int(gridItems.size());
        auto item = createBookshelfScrollItem(look, product);
        item->setPosition(first +
                          Point{float(index % columns * columnWidth), float(-(index / columns) * rowHeight)});
        item->setPlace(gridItems.size());
        gridItems.push_back(std::move(item));
    }
    appsContainer->addItemList({gridItems.begin() + std::ptrdiff_t(shown), gridItems.end()});
    for (std::size_t i = shown; i < gridItems.size(); ++i)
        if (i % std::size_t(columns) == 0) addSeparator(*gridItems[i]);
}

/// Below the row that begins with this title.
void Vuruzuzor::addSeparator(const BookshelfScrollItem& first) {
    auto look = make<DTOSprite>();
    look->setImagePath(getDTOAs<DTOBookshelf>()->getSeparator());
    if (look->getImagePath().empty()) return;
    look->setAnchorX(0.5f);
    look->setAnchorY(0);
    look->setDepth(-1);
    auto separator = make<Sprite>(getPage(), look);
    constexpr float below = 55;
    separator->setPosition({appsContainer->getContentSize().width / 2,
                            first.getPosition().y - separator->getContentSize().height - below});
    appsContainer->addPageItem(separator);
}

Ptr<BookshelfScrollItem> Vuruzuzor::createBookshelfScrollItem(const Ptr<DTOBookshelfScrollItem>& look,
                                                              const Ptr<DTOBSProduct>& product) {
    return make<BookshelfScrollItem>(getPage(), look, product);
}

BSProducts Vuruzuzor::getAvailableProductList() {
    using Catalogue = DBResponseManager;
    return Catalogue::excludeNonAvailableProducts(
        Catalogue::excludeProductsWithoutMandatoryFields(Catalogue::getSingleProductListFromCache()));
}

BookshelfScrollItem* Vuruzuzor::getBookshelfItemByIndex(int index) const {
    return index >= 0 && index < int(gridItems.size()) ? gridItems[std::size_t(index)].get() : nullptr;
}

void Vuruzuzor::checkItemsVisibility() {
    for (const auto& item : gridItems)
        if (!item->appear()) return;
}

void Vuruzuzor::onProductListChanged() {
    for (const auto& item : gridItems) item->updateStripe();
    checkItemsVisibility();
}

// --- Files

void Vuruzuzor::onInternetConnectivityChanged(bool connected) {
    if (connected) BookshelfScrollItem::downloadStripesIfNecessary(getId());
}

std::string Vuruzuzor::getExistentIconPathForProduct(const DTOBSProduct& product, bool& isOlder) {
    const TitlePaths paths(product.bundleName);
    const std::string device = TitlePaths::getDeviceFolder();
    const std::int64_t newest = kiv::util::toInt(product.resourcesVersion);
    const auto oldest = std::min(newest, std::max<std::int64_t>(1, newest - olderVersions));
    for (auto version = newest; version >= oldest; --version) {
        const std::string number = std::to_string(version);
        for (const auto& path : {paths.getIcon(number, device), paths.getFolder() + number + "/Icon.png"}) {
            if (!PMResourceManager::fileAlreadyInDevice(path)) continue;
            isOlder = version < newest;
            return path;
        }
    }
    return {};
}

// --- Prices

std::string Vuruzuzor::getFormattedPriceForProduct(float price) {
    char text[32];
    std::snprintf(text, sizeof text, std::trunc(price) == price ? "%.0f" : "%.2f", double(price));
    return getFormattedPriceForProduct(std::string(text));
}

std::string Vuruzuzor::getFormattedPriceForProduct(const std::string& price) {
    return RunningBook::shared().getLanguage() == "HU-HU" ? price + "ft" : '$' + price;
}

// --- Popups

namespace {

/// An item that shows something of a title.
struct Kind {
    const RecordClass& (*description)();
    Ptr<PageItem> (*create)(Page& page, const Ptr<DTOPageItem>& dto, const Ptr<DTOBSProduct>& product);
};

template <class Item, class Dto>
constexpr Kind kind() {
    return {&Dto::recordClass, [](Page& page, const auto& dto, const auto& product) -> Ptr<PageItem> {
                return product ? make<Item>(page, static_cast<Dto*>(dto.get()), product) : nullptr;
            }};
}

constexpr Kind kinds[] = {
    kind<BookshelfProductDetails, DTOBookshelfProductDetails>(),
    kind<BookshelfProductDescription, DTOBookshelfProductDescription>(),
    kind<BookshelfScreenshotScroll, DTOBookshelfScreenshotScroll>(),
    kind<AppFeaturesView, DTOAppFeaturesView>(),
    kind<SingleProductView, DTOSingleProductView>(),
    {&DTOBookshelfItem::recordClass,
     [](Page&, const auto&, const auto&) -> Ptr<PageItem> { return nullptr; }},
    {&DTOPurchaseButton::recordClass, PurchaseButton::createForProduct},
    {&DTOPageItem::recordClass,
     [](Page& page, const auto& dto, const auto&) {
         return ItemFactory::sharedInstance().factoryPageItem(page, dto);
     }},
};

} // namespace

std::vector<Ptr<PageItem>> Vuruzuzor::factoryItems(Page& page,
                                                   const std::vector<Ptr<DTOPageItem>>& descriptions,
                                                   const Ptr<DTOBSProduct>& product) {
    std::vector<Ptr<PageItem>> items;
    auto* front = getInstance();
    for (const auto& description : descriptions)
        if (auto item =
                front ? front->factoryItem(description, product) : createItem(page, description, product))
            items.push_back(std::move(item));
    return items;
}

Ptr<PageItem> Vuruzuzor::factoryItem(const Ptr<DTOPageItem>& description, const Ptr<DTOBSProduct>& product) {
    return createItem(getPage(), description, product);
}

Ptr<PageItem> Vuruzuzor::createItem(Page& page, const Ptr<DTOPageItem>& description,
                                    const Ptr<DTOBSProduct>& product) {
    if (!ItemFactory::sharedInstance().validateDTO(*description)) return nullptr;
    return findKind(kinds, *description)->create(page, description, product);
}

} // namespace pagemoor
