#include "Viewer/store/BookshelfItem.h"

#include "Viewer/book/ProductManager.h"
#include "Viewer/control/MenuOptions.h"
#include "Viewer/page/BasePage.h"
#include "Viewer/store/Vuruzuzor.h"
#include "platform/android/Analytics.h"
#include "services/StandaloneProductHandlerInterface.h"
#include "services/StoreMessages.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/TitlePaths.h"
#include "services/catalogue/WSProductInterface.h"
#include "services/download/DownloadManager.h"
#include "services/download/PMResourceManager.h"
#include "services/preferences/UserPreferencesController.h"

namespace pagemoor {

namespace {

constexpr Color3 busy{120, 120, 120};
constexpr int mostIconDownloads = 2;

UserPreferencesController& preferences() { return UserPreferencesController::sharedController(); }
bool isOnline() { return NetworkStatusInterface::sharedInstance().isReachable(); }

} // namespace

BookshelfItem::BookshelfItem(BasePage& page, Ptr<DTOBookshelfItem> look, Ptr<DTOBSProduct> title)
    : PageItemContainer(page, look), product(std::move(title)) {
    setVisible(false);
    setContentSize({float(look->getItemWidth()), float(look->getItemHeight())});
    scheduleOnce("download", 0, [this](float) {
        if (DownloadManager::sharedInstance().isDownloadingItem(product->inAppId)) initDownload();
    });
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

// --- The cover

void BookshelfItem::createItemIfNotYetCreated() {
    if (icon) return;
    bool isOlder = false;
    std::string path = Vuruzuzor::getExistentIconPathForProduct(*product, isOlder);
    if (path.empty() || !showIcon(PMResourceManager::getFilePath(path)) || isOlder) downloadIcon();
}

void BookshelfItem::downloadIcon() {
    if (iconDownloads++ < mostIconDownloads)
        PMResourceManager::downloadFile(product->iconPath, product->inAppId, true);
    else
        iconIsMissing();
}

void BookshelfItem::iconIsMissing() {
    if (icon) return;
    iconFailed = true;
    if (auto* front = findParent<Vuruzuzor>()) front->checkItemsVisibility();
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
    if (downloading) tintIcon(busy);
    if (auto* front = findParent<Vuruzuzor>())
        front->checkItemsVisibility();
    else
        appear();
    return true;
}

bool BookshelfItem::appear() {
    if (icon) setVisible(true);
    return icon || iconFailed;
}

void BookshelfItem::tintIcon(Color3 color) {
    if (icon) icon->getBaseImage()->setColor(color);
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

bool BookshelfItem::decideOnClickAction() {
    if (!isAvailable()) return false;
    if (!icon || downloading) return true;
    if (StandaloneProductHandlerInterface::hasStandaloneAppInstalled(product->inAppId)) {
        StandaloneProductHandlerInterface::openStandaloneApp(product->inAppId);
        return true;
    }
    if (product->noLiteProduct()) FlurryAnalytics::logEvent("sample", {{"app", product->bundleName}}, false);
    if (alreadyDownloadedBook())
        openDownloadedBook();
    else if (storePrice == 0 && !product->isInAppPurchase)
        StandaloneProductHandlerInterface::openStoreUrl(product->storeUrl);
    else if (isOnline())
        startDownload(&DBResponseManager::requestProductResourcesAsync);
    else
        StoreMessages::showDownloadErrorMessage();
    return true;
}

bool BookshelfItem::alreadyDownloadedBook() const {
    return PMResourceManager::alreadyDownloaded(product->inAppId);
}

void BookshelfItem::openDownloadedBook() {
    bool knowsVersions = isOnline() && Vuruzuzor::getProductRequestStatus() == ProductRequestStatus::Received;
    if (product->available && ((!knowsVersions && hasPendingUpdate()) || checkForUpdates())) return;
    preferences().saveBSVersionFromInstalledApp(product->productId, WSProductInterface::getAppVersion());
    loadBook();
}

bool BookshelfItem::hasPendingUpdate() const {
    if (!preferences().getProductHasUpdate(product->productId)) return false;
    StoreMessages::showImportantUpdatesMessage();
    return true;
}

bool BookshelfItem::checkForUpdates() {
    bool needsNewApp = false;
    if (!DBResponseManager::hasProductUpdates(product->productId, needsNewApp)) return false;
    if (needsNewApp)
        StoreMessages::showBSNeedUpdateMessage();
    else
        startDownload(&DBResponseManager::requestProductUpdatesAsync);
    return true;
}

std::string BookshelfItem::getResourcesPath() const {
    // The store may have stopped selling it since.
    return PMResourceManager::getProductResourcesPath(TitlePaths(product->bundleName).getOpened());
}

void BookshelfItem::loadBook() {
    setActive(false);
    auto& manager = ProductManager::sharedInstance();
    if (manager.openFile(getResourcesPath() + "book.plist")) {
        manager.setOptionsNarration(ENarration::File);
        MenuOptions::resetNarrationOption();
        manager.productId = product->productId;
        manager.productName = product->bundleName;
        return;
    }
    preferences().removeDownloadedProduct(product->inAppId);
    StoreMessages::showProblemWithResourcesMessage();
    setActive(true);
}

// --- Downloads

void BookshelfItem::startDownload(void (*request)(const std::string& productId, const std::string& id)) {
    // The answer may come within the request.
    initDownload();
    request(product->productId, product->inAppId);
}

void BookshelfItem::initDownload() {
    if (downloading) return;
    downloading = true;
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
    showProgress(0, "0%");
    scheduleOnce("query", 0, [this](float) {
        DownloadManager::sharedInstance().queryDownloadPercentage(product->inAppId);
    });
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
    if (!std::exchange(downloading, false)) return;
    for (PageItem* shown :
         {static_cast<PageItem*>(progressBar.get()), static_cast<PageItem*>(percentage.get())})
        removeChild(shown);
    progressBar = nullptr;
    percentage = nullptr;
    if (connectionError) connectionError->setVisible(false);
    restoreIcon();
}

void BookshelfItem::showProgress(float part, const std::string& text) {
    if (progressBar) progressBar->setPower(part);
    if (percentage) percentage->updateText(text);
}

bool BookshelfItem::isOwn(const DTOProgress& progress) const {
    return progress.download->downloadId == product->inAppId;
}
bool BookshelfItem::isOwnTitle(const DTOProgress& progress) const {
    return isOwn(progress) && PMResourceManager::isDownloadingResourceFile(*progress.download);
}

void BookshelfItem::onDownloadStarted(const DTOProgress& progress) {
    if (isOwnTitle(progress)) initDownload();
}
void BookshelfItem::onDownloadWaitingInQueueToStart(const DTOProgress& progress) {
    if (isOwnTitle(progress)) initDownload();
}

void BookshelfItem::onDownloadSizeKnown(const std::string& id, double size) {
    if (id == product->inAppId) downloadSize = size;
}

void BookshelfItem::onDownloadProgress(const DTOProgress& progress) {
    if (!isOwnTitle(progress)) return;
    initDownload(); // it may have been silent until now
    auto part = downloadSize > 0 ? float(std::clamp(progress.progress / downloadSize, 0.0, 1.0)) : 0;
    showProgress(part, std::to_string(int(part * 100)) + '%');
}

void BookshelfItem::onIsUnzipping(const std::string& id) {
    if (id != product->inAppId) return;
    initDownload();
    constexpr float full = 100;
    showProgress(full, ProductManager::sharedInstance().getTextDictionaryLang()->getInstallingMessage());
}

void BookshelfItem::onDownloadFinished(const DTOProgress& progress) {
    if (!isOwn(progress)) return;
    createItemIfNotYetCreated();
    if (!isOwnTitle(progress)) return;
    endDownload();
    if (progress.download->isUpdate) checkForUpdates();
}

void BookshelfItem::onDownloadError(const DTOProgress& progress) {
    if (!isOwn(progress)) return;
    if (!isOwnTitle(progress))
        iconIsMissing();
    else if (downloading) // else it was given up before
        downloadFailed();
}

void BookshelfItem::onDownloadListError(const std::string& id) {
    if (id == product->inAppId) downloadFailed();
}

void BookshelfItem::onTimeout(const std::string& id, const std::string&) {
    if (id == product->inAppId && downloading && !DownloadManager::sharedInstance().isDownloadingItem(id))
        downloadFailed();
}

void BookshelfItem::downloadFailed() {
    endDownload();
    // Several titles may fail together, and one message is enough. A lost connection has its own.
    auto* page = ProductManager::sharedInstance().getCurrentPage();
    if (!page) return;
    page->scheduleOnce("downloadFailed", 0.1f, [](float) {
        if (isOnline()) StoreMessages::showMessageDownloadIntegrityError();
    });
}

void BookshelfItem::onDownloadListSuccessfullyRequested(const std::string& id, const std::string&,
                                                        const BSDownloads&) {
    if (id != product->inAppId) return;
    // The list may have led to nothing, and the reader was told why.
    scheduleOnce("ordered", 0, [this](float) {
        if (!DownloadManager::sharedInstance().isDownloadingItem(product->inAppId)) endDownload();
    });
}

void BookshelfItem::onInternetConnectivityChanged(bool connected) {
    if (connectionError) connectionError->setVisible(downloading && !connected);
    if (connected && !icon) createItemIfNotYetCreated();
}

void BookshelfItem::onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) {
    if (sku == product->standaloneId) storePrice = price;
}

} // namespace pagemoor
