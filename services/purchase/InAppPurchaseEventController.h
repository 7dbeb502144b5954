#pragma once

#include "utility/EventBus.h"

namespace pagemoor {

/// Hears that the reader has other titles than before, for as long as it lives.
class InAppPurchaseEventListener {
public:
    InAppPurchaseEventListener();
    InAppPurchaseEventListener(const InAppPurchaseEventListener&) : InAppPurchaseEventListener() {}
    InAppPurchaseEventListener& operator=(const InAppPurchaseEventListener&) { return *this; }
    virtual ~InAppPurchaseEventListener();

    virtual void onProductListChanged() {}
};

/// Tells of purchases, restored and removed titles, and readers who log in or off. It is never paused.
class InAppPurchaseEventController {
public:
    static void Registry(InAppPurchaseEventListener* listener) { bus().add(listener); }
    static void Unregistry(InAppPurchaseEventListener* listener) { bus().remove(listener); }
    static void EmitProductListChanged() { bus().emit(&InAppPurchaseEventListener::onProductListChanged); }

private:
    static kiv::util::EventBus<InAppPurchaseEventListener>& bus();
};

} // namespace pagemoor
