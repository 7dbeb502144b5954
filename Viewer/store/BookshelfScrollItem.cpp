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
/// The time in microseconds until the icon is tinted to show the press, and until the title is marked for
/// removal. The first delay prevents icons from flashing when the finger only scrolls the list.
constexpr std::int64_t pressTime = 40'000, markTime = 800'000;

} // namespace

BookshelfScrollItem::BookshelfScrollItem(Page& page, Ptr<DTOBookshelfScrollItem> look,
                                         Ptr<DTOBSProduct> product)
    : BookshelfItem(page, std::move(look), std::move(product)) {}

void BookshelfScrollItem::onIconShown() {
    auto look = getDTOAs<DTOBookshelfScrollItem>();
    if (look->getIconShadow()) adopt(make<Sprite>(getPage(), look->getIconShadow()));
    if (look->getUninstallButton()) {
        // The button keeps its own size, even if the icon is scaled.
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

// --- Ribbon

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
    // If the store has no "buy" ribbon, the "play" ribbon is shown.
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
        // Load the first page of the book in advance, because the reader will probably open the book. A
        // finger that only scrolls the list does not cause this.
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
    // If the finger returns to the icon, the time of the press begins again.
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
    waitingForDetails = true; // must be set first, because the response may arrive during the call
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
    // The reader's account may no longer own the title, so ask the store again.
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
    // Do not sell a title that needs a newer version of the app.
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
    // The question before the removal contains the name of the title, which is a part of the details.
    if (!getProduct()->details) requestDetails();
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
