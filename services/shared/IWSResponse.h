#pragma once

#include "utility/Ptr.h"

#include <string>
#include <utility>

namespace pagemoor {

/// A receiver of one response from the store. The receiver must be a reference-counted object. It may be
/// deleted before the response arrives.
class IWSResponse {
public:
    virtual ~IWSResponse() = default;

    virtual void onSuccess() = 0;
    /// Compatibility: this function exists for other programs that use this library. The app never calls it.
    virtual void onSuccess(const std::string& /*text*/) {}
    virtual void onFailure(const std::string& title, const std::string& message) = 0;
};

/// Stores the receiver of a pending response, or null. The receiver is notified only once. While it is
/// notified, it may already send a new request.
class PendingResponse {
public:
    /// Replaces the previous receiver, which then gets no response.
    void setReceiver(IWSResponse* next) { receiver = next; }
    void reportSuccess() {
        notifyReceiver([](IWSResponse& r) { r.onSuccess(); });
    }
    void reportFailure(const std::string& title, const std::string& message) {
        notifyReceiver([&](IWSResponse& r) { r.onFailure(title, message); });
    }

private:
    template <class Function>
    void notifyReceiver(const Function& sendResponse) {
        auto waiting = std::exchange(receiver, nullptr);
        auto alive = waiting.lockAsIPtr();
        if (alive) sendResponse(*waiting.get());
    }

    kiv::util::WeakPtr<IWSResponse> receiver;
};

} // namespace pagemoor
