#include "services/catalogue/PMRequestController.h"

namespace pagemoor {

PMRequestListener::PMRequestListener() { PMRequestController::registerListener(this); }
PMRequestListener::~PMRequestListener() { PMRequestController::unregisterListener(this); }

/// Returns the event bus. The first listener creates it in its constructor. Static objects are destroyed in
/// reverse order, so the bus is destroyed after all listeners.
kiv::util::EventBus<PMRequestListener>& PMRequestController::bus() {
    static kiv::util::EventBus<PMRequestListener> listeners;
    return listeners;
}

} // namespace pagemoor
