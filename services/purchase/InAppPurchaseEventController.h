#pragma once

#include "utility/EventBus.h"

namespace pagemoor {

/// A listener that is notified when the list of the reader's titles has changed. It is registered from its
/// construction to its destruction.
class InAppPurchaseEventListener {
public:
    InAppPurchaseEventListener();
    InAppPurchaseEventListener(const InAppPurchaseEventListener&) : InAppPurchaseEventListener() {}
    InAppPurchaseEventListener& operator=(const InAppPurchaseEventListener&) { return *this; }
    virtual ~InAppPurchaseEventListener();

    virtual void onProductListChanged() {}
};

/// The event bus for changes to the list of the reader's titles. For example, the list changes when a
/// title is bought or removed, and when the reader logs in.
class InAppPurchaseEventController {
public:
    static void Registry(InAppPurchaseEventListener* listener) { bus().add(listener); }
    static void Unregistry(InAppPurchaseEventListener* listener) { bus().remove(listener); }
    static void EmitProductListChanged() { bus().emit(&InAppPurchaseEventListener::onProductListChanged); }

private:
    static kiv::util::EventBus<InAppPurchaseEventListener>& bus();
};

} // namespace pagemoor
