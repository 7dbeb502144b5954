/*
 * Creates the buttons that sell a title, and runs the lock button. A product becomes either an
 * in-app purchase button or a button with a web address, unless it is already bought. Touching an
 * in-app button records its product in the book, so that a separate confirming button can later
 * find out what is being sold.
 */
#include "Viewer/store/StoreButtons.h"

#include "Viewer/book/Book.h"
#include "Viewer/control/SimpleButton.h"
#include "platform/android/Analytics.h"
#include "services/preferences/UserPreferencesController.h"
#include "services/purchase/InAppPurchaseInterface.h"
#include "utility/Clock.h"
#include "utility/Log.h"

namespace pagemoor {

Ptr<PageItem> PurchaseButton::createForProduct(Page& page, const Ptr<DTOPageItem>& buttonRecord,
                                               const Ptr<DTOBSProduct>& product) {
    auto button = cast<DTOPurchaseButton>(buttonRecord);
    return product && button ? create(page, button, *product, product->isInAppPurchase) : nullptr;
}

Ptr<PurchaseButton> PurchaseButton::create(Page& page, const Ptr<DTOPurchaseButton>& buttonRecord,
                                           const DTOBaseProduct& product, bool isInAppPurchase) {
    // This comes before the choice of the kind of button, so it also applies to titles sold on a
    // web page.
    if (preferences().hasBought(product.inAppId)) return nullptr;
    if (isInAppPurchase) return make<InAppPurchaseButton>(page, buttonRecord, product.inAppId);
    return make<UrlPurchaseButton>(page, buttonRecord, product.storeUrl);
}

// --- Purchase

InAppPurchaseButton::InAppPurchaseButton(Page& page, Ptr<DTOPurchaseButton> record, std::string productSku)
    : PurchaseButton(page, std::move(record)), sku(productSku) {
    // The id is read when the request runs, so a `setProduct` call before then is respected. A
    // later call does not request the new product here.
    scheduleOnce("price", 0, [this](float) { billing().requestProduct(sku); });
}

bool InAppPurchaseButton::pageitemOnTouchBegan(Point point) {
    PurchaseButton::pageitemOnTouchBegan(point);
    // An empty id must not overwrite the product touched before, because `findInAppId` falls back
    // on it.
    if (!sku.empty()) getBook().touchedProductId = sku;
    return true;
}

std::string InAppPurchaseButton::findInAppId(const PageItem& button) {
    auto* own = dynamic_cast<const InAppPurchaseButton*>(&button);
    if (own && !own->sku.empty()) return own->sku;
    // For example, after a touch on a button that sells "moon", a `SimpleButton` yields "moon".
    // Other kinds of item yield an empty text.
    return own || dynamic_cast<const SimpleButton*>(&button) ? button.getBook().touchedProductId : "";
}

void InAppPurchaseButton::onButtonPressed() {
    // The base class handles the press only if purchases are enabled. Otherwise the reader just
    // sees the message.
    if (billing().IsInAppPurchaseEnabled()) return PurchaseButton::onButtonPressed();
    showMessage(&Texts::getBOOKSHELF_ACTIVATE_IAP_TITLE, &Texts::getBOOKSHELF_ACTIVATE_IAP_MESSAGE);
}

// --- Lock button

LockButton::LockButton(Page& page, Ptr<DTOLockButton> record) : BaseButton(page, std::move(record)) {
    kiv::util::log::Log::WriteError(
        "A \"Lock Button\" does not prevent purchases by children. Enter a parental gate in the key \"Parent "
        "Gate Id\" of each purchase button instead");
    setLocked(billing().getLockStatus());
}

void LockButton::setLocked(bool locked) {
    setAlwaysPressed(locked);
    billing().setLockStatus(locked);
}

bool LockButton::pageitemOnTouchBegan(Point point) {
    touchStartTime = kiv::util::Clock::microseconds();
    return BaseButton::pageitemOnTouchBegan(point);
}

void LockButton::onButtonPressed() {
    // Compatibility: the measured time is multiplied by 3, because "Time To Unlock" in existing books is
    // three times as long as the reader has to hold the button.
    //
    // At present, the time has no effect, because `getLockStatus` always returns false. The button stays
    // locked.
    double seconds = double(kiv::util::Clock::microseconds() - touchStartTime) * 3 / 1e6;
    // Must be read before `setLocked`, which overwrites the stored status.
    bool wasLocked = billing().getLockStatus();
    // With a locked status and a time to unlock of 6, holding for 2.5 seconds counts as 7.5 and
    // opens. Holding for exactly 2 seconds counts as 6 and does not.
    bool opens = wasLocked && seconds > getDTOAs<DTOLockButton>()->getTimeToUnlock();
    // A press while unlocked leaves `opens` false and so locks, however short it is.
    setLocked(!opens);
    if (wasLocked && !opens)
        showMessage(&Texts::getBOOKSHELF_LOCKED_TITLE, &Texts::getBOOKSHELF_LOCKED_MESSAGE);
    else
        FlurryAnalytics::logEvent(opens ? "unlock" : "locks", false);
}

} // namespace pagemoor
