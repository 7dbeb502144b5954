#pragma once

#include "utility/EventBus.h"

namespace pagemoor {

/// A listener that is notified when the titles of the reader have changed. It is registered from its
/// construction to its destruction.
class InAppPurchaseEventListener {
public:
    InAppPurchaseEventListener();
    InAppPurchaseEventListener(const InAppPurchaseEventListener&) : InAppPurchaseEventListener() {}
    InAppPurchaseEventListener& operator=(const InAppPurchaseEventListener&) { return *this; }
    virtual ~InAppPurchaseEventListener();

    virtual void onProductListChanged() {}
};

/// The event bus for changes of the reader's titles. They change when titles are bought, restored or removed,
/// and when the reader logs in or off.
class InAppPurchaseEventController {
public:
    static void Registry(InAppPurchaseEventListener* listener) { bus().add(listener); }
    static void Unregistry(InAppPurchaseEventListener* listener) { bus().remove(listener); }
    static void EmitProductListChanged() { bus().emit(&InAppPurchaseEventListener::onProductListChanged); }

private:
    static kiv::util::EventBus<InAppPurchaseEventListener>& bus();
};

} // namespace pagemoor
