#pragma once

#include <vector>

namespace pagemoor {

/// A handler that is notified when the network connection is lost or restored. It must be registered with
/// `registerForNotification`, and is unregistered by its destructor.
class IConnectionHandler {
public:
    IConnectionHandler() = default;
    IConnectionHandler(const IConnectionHandler&) {}
    IConnectionHandler& operator=(const IConnectionHandler&) { return *this; }
    virtual ~IConnectionHandler();
    virtual void handleConnectionChanged(bool reachable) = 0;
};

/// The state of the network connection. The state is not stored, but requested from the device.
class NetworkStatusInterface {
public:
    static NetworkStatusInterface& sharedInstance();

    /// Registers a handler. Handlers are notified in the order of their registration. A handler that is
    /// registered twice is notified only once.
    void registerForNotification(IConnectionHandler* handler);
    void unregisterForNotification(IConnectionHandler* handler);
    /// Must be called when the store front opens. From then on, a message appears each time the connection is
    /// lost. An app without a store front shows no message, because its book does not need a connection.
    void enableConnectionMessage() { showsConnectionMessage = true; }
    /// Notifies the handlers. If the connection is lost, also shows the connection message if it is enabled.
    void reachabilityChanged(bool reachable);

    bool isReachable() const;
    /// Returns whether the server of the store can be reached.
    bool isServerAlive() const;
    /// Returns whether the Java side reports that an app was just installed. The app does not use this value.
    bool getJustInstalledApp() const;

private:
    std::vector<IConnectionHandler*> handlers;
    bool showsConnectionMessage = false;
};

} // namespace pagemoor
