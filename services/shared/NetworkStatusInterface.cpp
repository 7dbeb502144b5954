#include "services/shared/NetworkStatusInterface.h"

#include "platform/android/jni/StoreJni.h"
#include "services/shared/RunningBook.h"

namespace pagemoor {

IConnectionHandler::~IConnectionHandler() {
    NetworkStatusInterface::sharedInstance().unregisterForNotification(this);
}

/// The object is never destroyed, because handlers may unregister at the very end of the program.
NetworkStatusInterface& NetworkStatusInterface::sharedInstance() {
    static auto& network = *new NetworkStatusInterface;
    return network;
}

void NetworkStatusInterface::registerForNotification(IConnectionHandler* handler) {
    if (std::ranges::find(handlers, handler) == handlers.end()) handlers.push_back(handler);
}
void NetworkStatusInterface::unregisterForNotification(IConnectionHandler* handler) {
    std::erase(handlers, handler);
}

void NetworkStatusInterface::reachabilityChanged(bool reachable) {
    if (!reachable && showsConnectionMessage)
        showMessage(&Texts::getBOOKSHELF_CONNECTION_ERROR_TITLE,
                    &Texts::getBOOKSHELF_CONNECTION_ERROR_MESSAGE);
    // The list is copied, because a handler may unregister other handlers.
    for (auto* handler : std::vector(handlers))
        if (std::ranges::find(handlers, handler) != handlers.end())
            handler->handleConnectionChanged(reachable);
}

bool NetworkStatusInterface::isReachable() const { return isReachableJNI(); }
bool NetworkStatusInterface::isServerAlive() const { return isServerAliveJNI(); }
bool NetworkStatusInterface::getJustInstalledApp() const { return getJustInstalledAppJNI(); }

} // namespace pagemoor
