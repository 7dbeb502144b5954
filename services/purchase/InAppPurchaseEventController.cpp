#include "services/purchase/InAppPurchaseEventController.h"

namespace pagemoor {

InAppPurchaseEventListener::InAppPurchaseEventListener() { InAppPurchaseEventController::Registry(this); }
InAppPurchaseEventListener::~InAppPurchaseEventListener() { InAppPurchaseEventController::Unregistry(this); }

kiv::util::EventBus<InAppPurchaseEventListener>& InAppPurchaseEventController::bus() {
    static kiv::util::EventBus<InAppPurchaseEventListener> listeners;
    return listeners;
}

} // namespace pagemoor
