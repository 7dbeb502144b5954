#pragma once

#include <vector>

namespace pagemoor {

/// Hears when the network comes or goes, from `registerForNotification` until it is gone.
class IConnectionHandler {
public:
    IConnectionHandler() = default;
    IConnectionHandler(const IConnectionHandler&) {}
    IConnectionHandler& operator=(const IConnectionHandler&) { return *this; }
    virtual ~IConnectionHandler();
    virtual void handleConnectionChanged(bool reachable) = 0;
};

/// The network, asked anew each time.
class NetworkStatusInterface {
public:
    static NetworkStatusInterface& sharedInstance();

    /// The first to come hears first, and once.
    void registerForNotification(IConnectionHandler* handler);
    void unregisterForNotification(IConnectionHandler* handler);
    /// Tells the reader too when the network is lost.
    void reachabilityChanged(bool reachable);

    bool isReachable() const;
    /// The store's server.
    bool isServerAlive() const;
    bool getJustInstalledApp() const;

private:
    std::vector<IConnectionHandler*> handlers;
};

} // namespace pagemoor
