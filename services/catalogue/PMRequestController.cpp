#include "services/catalogue/PMRequestController.h"

namespace pagemoor {

PMRequestListener::PMRequestListener() { PMRequestController::registerListener(this); }
PMRequestListener::~PMRequestListener() { PMRequestController::unregisterListener(this); }

/// The first listener creates the bus. The bus is therefore destroyed after all listeners, even static ones.
kiv::util::EventBus<PMRequestListener>& PMRequestController::bus() {
    static kiv::util::EventBus<PMRequestListener> listeners;
    return listeners;
}

} // namespace pagemoor
