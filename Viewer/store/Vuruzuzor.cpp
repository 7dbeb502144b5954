#include "Viewer/store/Vuruzuzor.h"

#include "Viewer/book/Page.h"
#include "Viewer/item/ItemFactory.h"
#include "Viewer/item/Kinds.h"
#include "Viewer/store/StoreButtons.h"
#include "Viewer/store/about/ProductDetails.h"
#include "Viewer/store/about/ProductViews.h"
#include "engine/picture/Image.h"
#include "engine/picture/TextureCache.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/TitlePaths.h"
#include "services/shared/PMResourceManager.h"
#include "services/shared/StoreMessages.h"
#include "utility/Numbers.h"

#include <cmath>

namespace pagemoor {

std::string Vuruzuzor::currentPackInAppId;

namespace {

constexpr int retries = 5;
/// The number of older versions whose icons are accepted if the newest icon is missing.
constexpr int maxOlderVersions = 100;

WeakPtr<Vuruzuzor> currentGrid;

} // namespace

Vuruzuzor::Vuruzuzor(Page& page, Ptr<DTOBookshelf> record)
    : TitleList(page, record),
      statusTexts(page, record->getConnectionErrorTextId(),
                  ItemFactory::sharedInstance().factoryPageItem(getPage(), record->getLoadingText())) {
    becomeCurrentGrid();
    addItem(statusTexts.getLoadingText());
    addItem(BadConnectionWarning::createWithDTO(getPage(), record->getBadConnectionWarning()));
    if (record->getAppsContainer()) {
        appsContainer = make<PMScrollContainer>(getPage(), record->getAppsContainer());
        addItem(appsContainer);
    }
    scheduleOnce("downloadStripes", 0.2f,
                 [this](float) { BookshelfScrollItem::downloadStripesIfNecessary(getId()); });
}

Vuruzuzor* Vuruzuzor::getInstance() { return currentGrid.get(); }
void Vuruzuzor::becomeCurrentGrid() { currentGrid = this; }

void Vuruzuzor::onSingleProductListRequestFail(const std::string& message, bool fromCache) {
    if (failedListRequestCount++ < retries) return populateContainer();
    TitleList::onSingleProductListRequestFail(message, fromCache);
}

void Vuruzuzor::onAppVersionValidated(bool valid) {
    if (!valid) StoreMessages::showBSNeedUpdateMessage();
}

// --- Grid

Ptr<DTOBookshelfScrollItem> Vuruzuzor::getTitleTemplate() const {
    auto record = getDTOAs<DTOBookshelf>();
    const bool hasRoom = appsContainer && record->getMaxColumns() > 0;
    return hasRoom ? record->getBookShelfItemTemplate() : nullptr;
}

/// Arranges the titles in rows. Invisible titles come last, so that they leave no gaps and the scroll area
/// keeps its size.
void Vuruzuzor::positionTitles() {
    auto titles = getShownTitles();
    for (const auto& title : getTitles())
        if (std::ranges::find(getShownTitles(), title) == getShownTitles().end()) titles.push_back(title);
    if (titles.empty()) return;
    auto record = getDTOAs<DTOBookshelf>();
    const int columns = record->getMaxColumns();
    const int rowHeight = int(record->getRowOffset()) + getTitleTemplate()->getItemHeight();
    const int columnWidth = int(record->getColumnOffset());
    const Point first = Point{record->getInitialPositionX(), record->getInitialPositionY()} +
                        appsContainer->getScrollOffset();
    int index = 0;
    for (const auto& title : titles) {
        title->setPosition(
            first + Point{float(index % columns * columnWidth), float(-(index / columns) * rowHeight)});
        ++index;
    }
    appsContainer->resizeScrollAreaIfNecessary();
    if (record->getSeparator().empty()) return;
    const std::size_t rows = (getShownTitles().size() + std::size_t(columns) - 1) / std::size_t(columns);
    while (rowSeparators.size() < rows) addRowSeparator(*titles[rowSeparators.size() * std::size_t(columns)]);
    for (std::size_t row = 0; row < rowSeparators.size(); ++row) rowSeparators[row]->setVisible(row < rows);
}

/// Adds a line below a row. `firstInRow` is the first title of this row.
void Vuruzuzor::addRowSeparator(const BookshelfScrollItem& firstInRow) {
    auto look = make<DTOSprite>();
    look->setImagePath(getDTOAs<DTOBookshelf>()->getSeparator());
    look->setAnchorX(0.5f);
    look->setAnchorY(0);
    look->setDepth(-1);
    auto separator = rowSeparators.emplace_back(make<Sprite>(getPage(), look));
    constexpr float below = 55;
    separator->setPosition({appsContainer->getContentSize().width / 2,
                            firstInRow.getPosition().y - separator->getContentSize().height - below});
    appsContainer->addPageItem(separator);
}

BSProducts Vuruzuzor::getAvailableProductList() { return DBResponseManager::getAvailableProducts(); }

BookshelfScrollItem* Vuruzuzor::getBookshelfItemByIndex(int index) const {
    const auto& titles = getTitles();
    return index >= 0 && index < int(titles.size()) ? titles[std::size_t(index)].get() : nullptr;
}

// --- Files

void Vuruzuzor::onInternetConnectivityChanged(bool connected) {
    if (connected) BookshelfScrollItem::downloadStripesIfNecessary(getId());
}

/// Returns whether a file on the device contains an image. Networks in hotels and trains send their login
/// page in response to every request, so the app may have saved a web page as the icon.
static bool isImageOnDevice(const std::string& name) {
    if (!PMResourceManager::fileAlreadyInDevice(name)) return false;
    const std::string path = PMResourceManager::getFilePath(name);
    // Almost all icons are PNG files, and their size can be read quickly. Other files must be loaded.
    return !engine::Image::readPngSize(path).isEmpty() || engine::TextureCache::shared().load(path);
}

std::string Vuruzuzor::getExistentIconPathForProduct(const DTOBSProduct& product, bool& isOlder) {
    const TitlePaths paths(product.bundleName);
    const std::string device = TitlePaths::getDeviceIconFolder();
    // If the reader has moved the app from a phone to a tablet, the icon for tablets may be missing.
    const std::string otherDevice = device == "ipad" ? "iphone" : "ipad";
    const std::int64_t newest = kiv::util::toInt(product.resourcesVersion);
    const auto oldest = std::min(newest, std::max<std::int64_t>(1, newest - maxOlderVersions));
    for (const auto& folder : {device, otherDevice})
        for (auto version = newest; version >= oldest; --version) {
            // The newest version may not be a plain number, so its text must be used without changes.
            const std::string number = version == newest ? product.resourcesVersion : std::to_string(version);
            for (const auto& path :
                 {paths.getIconPath(number, folder), paths.getFolder() + number + "/Icon.png"}) {
                if (!isImageOnDevice(path)) continue;
                isOlder = version < newest || folder == otherDevice;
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

/// An entry of the table `kinds`. `recordClass` returns a class of records, and `create` creates the item for
/// a record of this class.
struct Kind {
    const RecordClass& (*recordClass)();
    Ptr<PageItem> (*create)(Page& page, const Ptr<DTOPageItem>& record, const Ptr<DTOBSProduct>& product);
};

template <class Item, class Dto>
constexpr Kind kind() {
    return {&Dto::recordClass, [](Page& page, const auto& record, const auto& product) -> Ptr<PageItem> {
                return product ? make<Item>(page, static_cast<Dto*>(record.get()), product) : nullptr;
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
     [](Page& page, const auto& record, const auto&) {
         return ItemFactory::sharedInstance().factoryPageItem(page, record);
     }},
};

} // namespace

std::vector<Ptr<PageItem>> Vuruzuzor::factoryItems(Page& page, const std::vector<Ptr<DTOPageItem>>& records,
                                                   const Ptr<DTOBSProduct>& product) {
    std::vector<Ptr<PageItem>> items;
    auto* front = getInstance();
    for (const auto& record : records)
        if (auto item = front ? front->factoryItem(record, product) : createPopupItem(page, record, product))
            items.push_back(std::move(item));
    return items;
}

Ptr<PageItem> Vuruzuzor::factoryItem(const Ptr<DTOPageItem>& record, const Ptr<DTOBSProduct>& product) {
    return createPopupItem(getPage(), record, product);
}

Ptr<PageItem> Vuruzuzor::createPopupItem(Page& page, const Ptr<DTOPageItem>& record,
                                         const Ptr<DTOBSProduct>& product) {
    if (!ItemFactory::sharedInstance().validateDTO(*record)) return nullptr;
    return findKindForRecord(kinds, *record)->create(page, record, product);
}

} // namespace pagemoor
