#include "Viewer/store/BookshelfItem.h"

#include "Viewer/book/Page.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/control/MenuOptions.h"
#include "Viewer/store/Shelf.h"
#include "Viewer/store/Vuruzuzor.h"
#include "platform/android/Analytics.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/TitlePaths.h"
#include "services/catalogue/WSProductInterface.h"
#include "services/preferences/UserPreferencesController.h"
#include "services/shared/PMResourceManager.h"
#include "services/shared/StandaloneProductHandlerInterface.h"
#include "services/shared/StoreMessages.h"

namespace pagemoor {

namespace {

constexpr Color3 busy{120, 120, 120};
constexpr int mostIconDownloads = 2;

bool isOnline() { return NetworkStatusInterface::sharedInstance().isReachable(); }

} // namespace

BookshelfItem::BookshelfItem(Page& page, Ptr<DTOBookshelfItem> look, Ptr<DTOBSProduct> title)
    : PageItemContainer(page, look), product(std::move(title)) {
    showInTurn(false);
    setContentSize({float(look->getItemWidth()), float(look->getItemHeight())});
    if (!product->standaloneId.empty())
        scheduleOnce("price", 0,
                     [this](float) { WSProductInterface::getPriceFromItunes(product->standaloneId); });
}

void BookshelfItem::onEnter() {
    PageItemContainer::onEnter();
    // The first covers are there with the page. Of the others one comes a frame, so that a long shelf does
    // not keep the reader waiting.
    constexpr std::size_t first = 6;
    if (place < first) return createItemIfNotYetCreated();
    scheduleOnce("createItemIfNotYetCreated", float(place - first) / 60,
                 [this](float) { createItemIfNotYetCreated(); });
}

void BookshelfItem::setProduct(Ptr<DTOBSProduct> latest) {
    product = std::move(latest);
    appear();
    if (!showsDownload) restoreIcon();
}

// --- The cover

void BookshelfItem::createItemIfNotYetCreated() {
    if (icon) return;
    bool isOlder = false;
    std::string path = Vuruzuzor::getExistentIconPathForProduct(*product, isOlder);
    if (path.empty() || !showIcon(PMResourceManager::getFilePath(path)) || isOlder) downloadIcon();
}

void BookshelfItem::downloadIcon() {
    if (iconDownloads++ < mostIconDownloads)
        DownloadManager::sharedInstance().downloadFile(product->iconPath, product->inAppId, true);
    else
        iconIsMissing();
}

void BookshelfItem::iconIsMissing() {
    if (icon) return;
    coverFailed = true;
    if (auto* shelf = findParent<Shelf>()) shelf->onCoverChanged();
}

void BookshelfItem::fetchCoverAgain() {
    iconDownloads = 0;
    createItemIfNotYetCreated();
}

bool BookshelfItem::showIcon(const std::string& path) {
    auto look = getDTOAs<DTOBookshelfItem>();
    icon = spriteWithImage(getPage(), look->getItemSprite(), path);
    if (!icon) return false;
    icon->setAntiAliasTexture();
    if (look->getItemWidth() != -1) icon->setScaleX(float(look->getItemWidth()) / float(icon->getWidth()));
    if (look->getItemHeight() != -1) icon->setScaleY(float(look->getItemHeight()) / float(icon->getHeight()));
    adopt(icon);
    onIconShown();
    if (showsDownload) tintIcon(busy);
    appear();
    if (auto* shelf = findParent<Shelf>()) shelf->onCoverShown();
    return true;
}

void BookshelfItem::appear() {
    if (icon) showInTurn(isOffered());
}

void BookshelfItem::tintIcon(Color3 color) {
    if (icon) icon->setColorOfLooks(color);
}

void BookshelfItem::onApplicationDidEnterForeground() {
    if (icon) icon->setAntiAliasTexture();
}

PageItemContainer::Extent BookshelfItem::extent() const {
    return {0, 0, getContentSize().width, getContentSize().height};
}

// --- Touch

bool BookshelfItem::pageitemOnTouchBegan(Point point) {
    PageItemContainer::pageitemOnTouchBegan(point);
    return decideOnClickAction();
}

bool BookshelfItem::isAvailable() const {
    return product->available || PMResourceManager::alreadyDownloaded(product->inAppId);
}

/// The road of every title, bought ones too. `DownloadManager` asks the store for its files. For one that is
/// to be paid for it refuses the list, so `onDownloadListError` offers it (`BookshelfScrollItem::offer`): its
/// details show the price, and their `InAppPurchaseButton` runs an `ActionPurchase` once a grown-up has
/// answered (`BaseButton`). When `InAppPurchaseInterface` hears that it is sold, it asks for the files again.
/// `update` shows how far they are, and the next touch opens the book.
bool BookshelfItem::decideOnClickAction() {
    if (!isAvailable()) return false;
    if (!icon || isDownloading()) return true;
    if (StandaloneProductHandlerInterface::hasStandaloneAppInstalled(product->inAppId)) {
        StandaloneProductHandlerInterface::openStandaloneApp(product->inAppId);
        return true;
    }
    if (product->noLiteProduct()) FlurryAnalytics::logEvent("sample", {{"app", product->bundleName}}, false);
    if (alreadyDownloadedBook())
        openDownloadedBook();
    else if (storePrice == 0 && !product->isInAppPurchase)
        StandaloneProductHandlerInterface::openStoreUrl(product->storeUrl);
    else
        DownloadManager::sharedInstance().downloadProduct(product);
    return true;
}

bool BookshelfItem::alreadyDownloadedBook() const {
    return PMResourceManager::alreadyDownloaded(product->inAppId);
}

void BookshelfItem::openDownloadedBook() {
    bool knowsVersions = isOnline() && DBResponseManager::isListUpToDate();
    if (product->available &&
        ((!knowsVersions && hasPendingUpdate()) || DownloadManager::sharedInstance().updateProduct(product)))
        return;
    preferences().saveBSVersionFromInstalledApp(product->productId, WSProductInterface::getAppVersion());
    loadBook();
}

bool BookshelfItem::hasPendingUpdate() const {
    const bool waits = !isOnline() && DownloadManager::sharedInstance().hasUpdate(*product);
    if (!waits && !preferences().getProductHasUpdate(product->productId)) return false;
    StoreMessages::showImportantUpdatesMessage();
    return true;
}

std::string BookshelfItem::getResourcesPath() const {
    // The store may have stopped selling it since.
    return PMResourceManager::getProductResourcesPath(TitlePaths(product->bundleName).getOpened());
}

void BookshelfItem::loadBook() {
    setActive(false);
    if (ProductManager::sharedInstance().openTitle(getResourcesPath() + "book.plist", product->bundleName,
                                                   product->productId)) {
        getBook().setOptionsNarration(ENarration::File);
        MenuOptions::resetNarrationOption();
        return;
    }
    preferences().removeDownloadedProduct(product->inAppId);
    StoreMessages::showProblemWithResourcesMessage();
    setActive(true);
}

// --- Downloads

bool BookshelfItem::isDownloading() const { return DownloadManager::sharedInstance().find(product->inAppId); }

void BookshelfItem::update(float dt) {
    PageItemContainer::update(dt);
    const auto* title = DownloadManager::sharedInstance().find(product->inAppId);
    if (title && !showsDownload) initDownload();
    if (title) showProgress(*title);
    if (!title && showsDownload) endDownload();
}

void BookshelfItem::initDownload() {
    showsDownload = true;
    tintIcon(busy);
    auto look = getDTOAs<DTOBookshelfItem>();
    if (!connectionError) createConnectionError();
    if (connectionError) connectionError->setVisible(!isOnline());
    if (look->getProgressBar()) {
        progressBar = make<PowerGraph>(getPage(), look->getProgressBar());
        addChild(progressBar, progressBar->getDepth());
    }
    if (look->getProgressPercentage()) {
        percentage = Text::textWithDTO(getPage(), look->getProgressPercentage());
        addChild(percentage, percentage->getDepth());
    }
}

void BookshelfItem::showProgress(const TitleDownload& title) {
    const double part = title.getFinishedPart();
    if (progressBar) progressBar->setPower(float(part));
    const int percent = int(part * 100);
    if (percentage && std::exchange(shownPercent, percent) != percent)
        percentage->updateText(percent < 100 ? std::to_string(percent) + '%'
                                             : getBook().getTextDictionaryLang()->getInstallingMessage());
}

/// In the upper right corner of the cover.
void BookshelfItem::createConnectionError() {
    auto description = getDTOAs<DTOBookshelfItem>()->getConnectionErrorSprite();
    if (!description) return;
    connectionError = make<Sprite>(getPage(), description);
    Size size = getContentSize();
    Point corner{size.width - 10, size.height - 10};
    if (icon && !product->noLiteProduct()) {
        Point anchor = icon->getAnchorPoint();
        connectionError->setAnchorPoint({0, 0});
        corner += icon->getPosition() - Point{10 + anchor.x * size.width, anchor.y * size.height};
    }
    connectionError->setPosition(corner);
    addChild(connectionError, connectionError->getDepth());
}

void BookshelfItem::endDownload() {
    showsDownload = false;
    shownPercent = -1;
    removeChild(std::exchange(progressBar, nullptr).get());
    removeChild(std::exchange(percentage, nullptr).get());
    if (connectionError) connectionError->setVisible(false);
    restoreIcon();
}

void BookshelfItem::onDownloadFinished(const DTOProgress& progress) {
    if (progress.download->downloadId == product->inAppId) createItemIfNotYetCreated();
}

void BookshelfItem::onDownloadError(const DTOProgress& progress) {
    if (progress.download->downloadId != product->inAppId) return;
    if (progress.download->isProductPart)
        tellFailure(StoreMessages::showMessageDownloadIntegrityError);
    else
        iconIsMissing();
}
void BookshelfItem::onDownloadListError(const std::string& id) {
    // The store lacks the files: neither the connection nor the device is at fault.
    if (id == product->inAppId) tellFailure(StoreMessages::showGeneralConnectionError);
}
void BookshelfItem::onTimeout(const std::string& id) {
    if (id == product->inAppId) tellFailure(StoreMessages::showMessageDownloadIntegrityError);
}

void BookshelfItem::tellFailure(void (*message)()) {
    // Several titles may fail together, and one message is enough. A lost connection has its own.
    getPage().scheduleOnce("downloadFailed", 0.1f, [message](float) {
        if (isOnline()) message();
    });
}

void BookshelfItem::onInternetConnectivityChanged(bool connected) {
    if (connectionError) connectionError->setVisible(showsDownload && !connected);
    if (connected && !icon) createItemIfNotYetCreated();
}

void BookshelfItem::onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) {
    if (sku == product->standaloneId) storePrice = price;
}

} // namespace pagemoor
