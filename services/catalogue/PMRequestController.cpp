#include "services/catalogue/PMRequestController.h"

namespace pagemoor {

PMRequestListener::PMRequestListener() { PMRequestController::registerListener(this); }
PMRequestListener::~PMRequestListener() { PMRequestController::unregisterListener(this); }

/// Returns the event bus. Static objects are destroyed in reverse order of their creation. The constructor of
/// each listener calls this function, so the bus is created before the first static listener is complete. It
/// is therefore destroyed after all static listeners.
kiv::util::EventBus<PMRequestListener>& PMRequestController::bus() {
    static kiv::util::EventBus<PMRequestListener> listeners;
    return listeners;
}

} // namespace pagemoor
