#include "Viewer/store/BookshelfScrollItem.h"

#include "Viewer/book/Page.h"
#include "Viewer/book/PagesAhead.h"
#include "Viewer/store/BookshelfPopupController.h"
#include "Viewer/store/Vuruzuzor.h"
#include "engine/system/Files.h"
#include "services/account/WSUserInterface.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/TitlePaths.h"
#include "services/catalogue/WSProductInterface.h"
#include "services/download/DownloadManager.h"
#include "services/preferences/UserPreferencesController.h"
#include "services/purchase/ProductHandlerInterface.h"
#include "services/shared/NetworkStatusInterface.h"
#include "services/shared/PMResourceManager.h"
#include "services/shared/RunningBook.h"
#include "services/shared/StoreMessages.h"
#include "utility/Clock.h"

namespace pagemoor {

namespace {

constexpr Color3 held{120, 120, 120}, notYet{160, 160, 160};
/// Microseconds until a press shows, which a finger that scrolls does not reach, and until it marks the
/// title.
constexpr std::int64_t pressTime = 40'000, markTime = 800'000;

} // namespace

BookshelfScrollItem::BookshelfScrollItem(Page& page, Ptr<DTOBookshelfScrollItem> look,
                                         Ptr<DTOBSProduct> product)
    : BookshelfItem(page, std::move(look), std::move(product)) {}

void BookshelfScrollItem::onIconShown() {
    auto look = getDTOAs<DTOBookshelfScrollItem>();
    if (look->getIconShadow()) adopt(make<Sprite>(getPage(), look->getIconShadow()));
    if (look->getUninstallButton()) {
        // It keeps its own size, however the cover is scaled.
        auto* icon = getIcon();
        uninstallButton = make<SimpleButton>(getPage(), look->getUninstallButton());
        uninstallButton->setScaleX(uninstallButton->getScaleX() / icon->getScaleX());
        uninstallButton->setScaleY(uninstallButton->getScaleY() / icon->getScaleY());
        uninstallButton->setCallback(this, &BookshelfScrollItem::doUninstallButtonAction);
        uninstallButton->showInTurn(false);
        uninstallButton->setActive(false);
        icon->addChild(uninstallButton, uninstallButton->getDepth());
        addToItems(uninstallButton);
    }
    updateStripe();
}

// --- The ribbon

std::string BookshelfScrollItem::getStripePath(EStripe stripe) {
    const char* name = stripe == EStripe::Buy ? "buy" : stripe == EStripe::Play ? "play" : "soon";
    return "Stripes/" + RunningBook::shared().getLanguage() + '/' + TitlePaths::getDeviceFolder() + '/' +
           name + ".png";
}

void BookshelfScrollItem::downloadStripesIfNecessary(const std::string& id) {
    for (auto stripe : {EStripe::Buy, EStripe::Play, EStripe::Soon})
        if (auto path = getStripePath(stripe);
            !PMResourceManager::fileAlreadyInDevice(path) ||
            !engine::Sprite::fromFile(PMResourceManager::getFilePath(path)))
            DownloadManager::sharedInstance().downloadFile(path, id, false);
}

std::string BookshelfScrollItem::findStripe(EStripe stripe) const {
    std::string path = getStripePath(stripe);
    return PMResourceManager::fileAlreadyInDevice(path) ? PMResourceManager::getFilePath(path) : "";
}

EStripe BookshelfScrollItem::getCurrentStripe() const {
    if (isDownloading()) return EStripe::None;
    if (!isAvailable()) return EStripe::Soon;
    const bool isForSale =
        isToBePaid() && getStorePrice() != 0 && !preferences().hasBought(getProduct()->inAppId);
    return isForSale ? EStripe::Buy : EStripe::Play;
}

Sprite* BookshelfScrollItem::findOrMakeStripe(EStripe kind) {
    if (kind == EStripe::None) return nullptr;
    auto& stripe = stripes[kind];
    if (!stripe) {
        stripe =
            spriteWithImage(getPage(), getDTOAs<DTOBookshelfScrollItem>()->getStripe(), findStripe(kind));
        addChild(stripe, 1);
    }
    return stripe.get();
}

void BookshelfScrollItem::updateStripe() {
    if (!getIcon()) return;
    EStripe kind = getCurrentStripe();
    if (kind != EStripe::None) tintIcon(kind == EStripe::Soon ? notYet : Color3{255, 255, 255});
    Sprite* current = findOrMakeStripe(kind);
    // Not every store has all of them.
    if (!current && kind == EStripe::Buy) current = findOrMakeStripe(EStripe::Play);
    for (const auto& [_, stripe] : stripes)
        if (stripe) stripe->setVisible(stripe == current);
}

// --- Touch

bool BookshelfScrollItem::pageitemOnTouchBegan(Point point) {
    PageItemContainer::pageitemOnTouchBegan(point);
    pressStart = kiv::util::Clock::microseconds();
    pressPoint = point;
    strayed = false;
    justUnmarked = wobbling.get();
    unmarkItemToUninstall();
    return true;
}

void BookshelfScrollItem::onTouchMoved(Point point) {
    constexpr float unsteady = 15;
    BookshelfItem::onTouchMoved(point);
    strayed |= point.distance(pressPoint) > unsteady;
    if (!isPress(point)) endPress();
}

void BookshelfScrollItem::onTouchPressed() {
    BookshelfItem::onTouchPressed();
    if (strayed || !getIcon() || isDownloading()) return;
    auto time = kiv::util::Clock::microseconds() - pressStart;
    if (!pressed && time > pressTime) {
        pressed = true;
        tintIcon(held);
        // Not for every finger that only scrolls the shelf.
        if (const std::string book = getResourcesPath() + "book.plist"; engine::files::exists(book))
            lookInto(book);
    }
    if (pressed && time > markTime && !wobbling && isOnDevice()) markItemToUninstall();
}

void BookshelfScrollItem::onTouchEnded(Point point) {
    endPress();
    if (isPress(point) && getIcon() && !wobbling && !justUnmarked) decideOnClickAction();
    BookshelfItem::onTouchEnded(point);
}

void BookshelfScrollItem::endPress() {
    // The time begins anew when the finger comes back.
    pressStart = kiv::util::Clock::microseconds();
    if (std::exchange(pressed, false) && !isDownloading()) restoreIcon();
}

bool BookshelfScrollItem::decideOnClickAction() {
    if (auto* controller = findController()) controller->await(*getProduct());
    if (!BookshelfItem::decideOnClickAction() && findController()) showDetails();
    return true;
}

void BookshelfScrollItem::showDetails() {
    if (getProduct()->details) return openPopup();
    waitingForDetails = true; // the answer may come at once
    requestDetails();
}

// --- The popup

BookshelfPopupController* BookshelfScrollItem::findController() const {
    return dynamic_cast<BookshelfPopupController*>(
        findItem(getDTOAs<DTOBookshelfScrollItem>()->getControllerId()));
}

void BookshelfScrollItem::openPopup() {
    auto* controller = findController();
    if (!controller || !controller->isAwaited(*getProduct())) return;
    if (auto* grid = findParent<Vuruzuzor>()) grid->comeForward();
    if (getProduct()->available)
        controller->onItemClicked(getProduct());
    else
        controller->showNotAvailablePopup(getProduct());
}

void BookshelfScrollItem::requestDetails() { WSProductInterface::getProductDetails(getProduct()->productId); }

void BookshelfScrollItem::onProductDetailsRequestSuccess(const Ptr<DTOProductDetails>& details) {
    if (details->productId != getProduct()->productId) return;
    if (!getProduct()->details) getProduct()->details = details;
    if (std::exchange(waitingForDetails, false)) openPopup();
}

void BookshelfScrollItem::onProductDetailsRequestFail(const std::string&) {
    if (std::exchange(waitingForDetails, false)) StoreMessages::showMessageErrorLoadingTitle();
}

// --- Downloads

void BookshelfScrollItem::initDownload() {
    if (auto* controller = findController()) controller->closePopupWithModal();
    unmarkItemToUninstall();
    BookshelfItem::initDownload();
    updateStripe();
}

void BookshelfScrollItem::onDownloadFinished(const DTOProgress& progress) {
    if (progress.download->downloadFile.find("Stripes/") != std::string::npos) return updateStripe();
    bool hadIcon = getIcon();
    BookshelfItem::onDownloadFinished(progress);
    iconDownloaded |= !hadIcon && getIcon();
}

void BookshelfScrollItem::onDownloadListError(const std::string& id) {
    if (id != getProduct()->inAppId || !isToBePaid() || !DownloadManager::sharedInstance().isRefused(id))
        return BookshelfItem::onDownloadListError(id);
    if (!preferences().hasBought(id)) return offer();
    // The account may hold it no longer.
    WSUserInterface::sharedInstance().updateTitles(this);
}

void BookshelfScrollItem::onSuccess() {
    const std::string& id = getProduct()->inAppId;
    if (preferences().hasBought(id)) return onFailure({}, {});
    offer();
}
void BookshelfScrollItem::onFailure(const std::string&, const std::string&) {
    BookshelfItem::onDownloadListError(getProduct()->inAppId);
}

void BookshelfScrollItem::offer() {
    // Nobody pays for what this app cannot play.
    if (!DBResponseManager::isCurrentVersionAppOkForDownload(getProduct()->minVersion))
        return StoreMessages::showBSNeedUpdateMessage();
    if (findController()) return showDetails();
    StoreMessages::showNotAvailableMessage();
}

void BookshelfScrollItem::onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) {
    BookshelfItem::onPriceSuccesfullyRequestedFromStore(sku, price);
    updateStripe();
}

// --- Removing the title

bool BookshelfScrollItem::isOnDevice() const {
    auto lite = ProductHandlerInterface::findLiteInside(*getProduct());
    return PMResourceManager::alreadyDownloaded(getProduct()->inAppId) ||
           (lite && PMResourceManager::alreadyDownloaded(lite->inAppId));
}

void BookshelfScrollItem::markItemToUninstall() {
    if (!getProduct()->details) requestDetails(); // whoever is asked is told its name
    wobbling = runAction(
        engine::repeatForever(engine::sequence({engine::rotateTo(0.1f, 2), engine::rotateTo(0.1f, -2)})));
    if (!uninstallButton) return;
    uninstallButton->showInTurn(true);
    uninstallButton->setActive(true);
}

void BookshelfScrollItem::unmarkItemToUninstall() {
    if (!wobbling) return;
    stopAction(std::exchange(wobbling, nullptr).get());
    setRotation(0);
    if (!uninstallButton) return;
    uninstallButton->showInTurn(false);
    uninstallButton->setActive(false);
}

void BookshelfScrollItem::doUninstallButtonAction() {
    ProductHandlerInterface::sharedInstance().callUninstallProduct(getProduct());
    unmarkItemToUninstall();
}

} // namespace pagemoor
