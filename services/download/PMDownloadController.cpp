/*
 * Ties the registration of a listener to its lifetime, on one shared event bus that is created at
 * its first use.
 */
#include "services/download/PMDownloadController.h"

namespace pagemoor {

PMDownloadListener::PMDownloadListener() { PMDownloadController::Registry(this); }
PMDownloadListener::~PMDownloadListener() { PMDownloadController::Unregistry(this); }

kiv::util::EventBus<PMDownloadListener>& PMDownloadController::bus() {
    static kiv::util::EventBus<PMDownloadListener> listeners;
    return listeners;
}

} // namespace pagemoor
