#pragma once

#include "DTO/store/StoreProducts.h"
#include "utility/EventBus.h"

namespace pagemoor {

/// A listener for the events of the store. It is registered from its construction to its destruction.
class PMRequestListener {
public:
    PMRequestListener();
    PMRequestListener(const PMRequestListener&) : PMRequestListener() {}
    PMRequestListener& operator=(const PMRequestListener&) { return *this; }
    virtual ~PMRequestListener();

    // --- Prices. `sku` is the id under which a product is sold.
    virtual void onPriceSuccesfullyRequestedFromStore(const std::string& /*sku*/, float /*price*/) {}
    /// The app does not emit this event.
    virtual void onPriceRequestFromStoreFailure(const std::string& /*sku*/) {}
    virtual void onProductRequestFromStoreNotFound(const std::string& /*sku*/) {}
    /// Called with a price that was requested with `InAppPurchaseInterface::requestProducts`. The functions
    /// above respond to `WSProductInterface::getPriceFromItunes`.
    virtual void onInAppPurchaseSuccesfullyRequested(const std::string& /*sku*/, float /*price*/) {}

    // --- The catalogue. If there is a cached list, listeners receive this list first, and later the list
    // from the server.
    virtual void onSingleProductListRequestSuccess(const BSProducts& /*products*/, bool /*fromCache*/) {}
    virtual void onSingleProductListRequestFail(const std::string& /*message*/, bool /*fromCache*/) {}
    virtual void onProductDetailsRequestSuccess(const Ptr<DTOProductDetails>& /*details*/) {}
    virtual void onProductDetailsRequestFail(const std::string& /*message*/) {}
    /// `pack` is null if the pack does not exist.
    virtual void onPackRequestSuccess(const Ptr<DTOPackProduct>& /*pack*/) {}
    virtual void onPackRequestFail(const std::string& /*message*/) {}
    /// The next two functions are called if a pack was requested to restore purchases. The app does not send
    /// such requests.
    virtual void onPackRequestForRestoreSuccess(const Ptr<DTOPackProduct>& /*pack*/) {}
    virtual void onPackRequestForRestoreFail(const std::string& /*message*/) {}
    virtual void onProductResourceVersionRequestSuccess(int /*current*/, int /*lowestAppVersion*/,
                                                        const std::string& /*productId*/) {}
    virtual void onProductResourceVersionRequestFail(const std::string& /*message*/) {}

    // --- Other events
    virtual void onAppVersionValidated(bool /*valid*/) {}
    virtual void onBadgeEarned(const std::string& /*productId*/, const std::string& /*badgeId*/) {}
    /// Called when the earned badges of a title were removed, so that the reader can earn them again.
    virtual void onBadgesReset() {}
    /// Called when the size of a download is known. `size` is the total size of all its files in bytes.
    virtual void onDownloadSizeKnown(const std::string& /*id*/, double /*size*/) {}
    /// The app does not emit the next three events.
    virtual void onRequestStarted() {}
    virtual void onRequestError() {}
    virtual void onRequestFinished() {}
};

/// The event bus for responses of the store. Events that are emitted while the bus is paused are lost.
class PMRequestController {
    using L = PMRequestListener;
    static kiv::util::EventBus<L>& bus();

public:
    static void registerListener(L* listener) { bus().add(listener); }
    static void unregisterListener(L* listener) { bus().remove(listener); }
    static void pause() { bus().pause(); }
    static void resume() { bus().resume(); }

    static void emitPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) {
        bus().emit(&L::onPriceSuccesfullyRequestedFromStore, sku, price);
    }
    static void emitPriceRequestFromStoreFailure(const std::string& sku) {
        bus().emit(&L::onPriceRequestFromStoreFailure, sku);
    }
    static void emitProductRequestFromStoreNotFound(const std::string& sku) {
        bus().emit(&L::onProductRequestFromStoreNotFound, sku);
    }
    static void emitInAppPurchaseSuccesfullyRequested(const std::string& sku, float price) {
        bus().emit(&L::onInAppPurchaseSuccesfullyRequested, sku, price);
    }

    static void emitSingleProductListRequestSuccess(const BSProducts& products, bool fromCache) {
        bus().emit(&L::onSingleProductListRequestSuccess, products, fromCache);
    }
    static void emitSingleProductListRequestFailed(const std::string& message, bool fromCache) {
        bus().emit(&L::onSingleProductListRequestFail, message, fromCache);
    }
    static void emitProductDetailsRequestSuccess(const Ptr<DTOProductDetails>& details) {
        bus().emit(&L::onProductDetailsRequestSuccess, details);
    }
    static void emitProductDetailsRequestFailed(const std::string& message) {
        bus().emit(&L::onProductDetailsRequestFail, message);
    }
    static void emitPackRequestSuccess(const Ptr<DTOPackProduct>& pack) {
        bus().emit(&L::onPackRequestSuccess, pack);
    }
    static void emitPackRequestFailed(const std::string& message) {
        bus().emit(&L::onPackRequestFail, message);
    }
    static void emitPackRequestForRestoreSuccess(const Ptr<DTOPackProduct>& pack) {
        bus().emit(&L::onPackRequestForRestoreSuccess, pack);
    }
    static void emitPackRequestForRestoreFailed(const std::string& message) {
        bus().emit(&L::onPackRequestForRestoreFail, message);
    }
    static void emitProductResourceVersionRequestSuccess(int currentVersion, int lowestAppVersion,
                                                         const std::string& productId) {
        bus().emit(&L::onProductResourceVersionRequestSuccess, currentVersion, lowestAppVersion, productId);
    }
    static void emitProductResourceVersionRequestFailed(const std::string& message) {
        bus().emit(&L::onProductResourceVersionRequestFail, message);
    }

    static void emitAppVersionValidated(bool valid) { bus().emit(&L::onAppVersionValidated, valid); }
    static void emitBadgeEarned(const std::string& productId, const std::string& badgeId) {
        bus().emit(&L::onBadgeEarned, productId, badgeId);
    }
    static void emitBadgesReset() { bus().emit(&L::onBadgesReset); }
    static void emitDownloadSizeKnown(const std::string& id, double size) {
        bus().emit(&L::onDownloadSizeKnown, id, size);
    }
    static void EmitRequestStarted() { bus().emit(&L::onRequestStarted); }
    static void EmitRequestError() { bus().emit(&L::onRequestError); }
    static void EmitRequestFinished() { bus().emit(&L::onRequestFinished); }
};

} // namespace pagemoor
