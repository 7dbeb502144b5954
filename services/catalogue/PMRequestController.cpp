#include "services/catalogue/PMRequestController.h"

namespace pagemoor {

PMRequestListener::PMRequestListener() { PMRequestController::registerListener(this); }
PMRequestListener::~PMRequestListener() { PMRequestController::unregisterListener(this); }

/// Made for the first listener, so it outlives those that live until the program ends.
kiv::util::EventBus<PMRequestListener>& PMRequestController::bus() {
    static kiv::util::EventBus<PMRequestListener> listeners;
    return listeners;
}

} // namespace pagemoor
