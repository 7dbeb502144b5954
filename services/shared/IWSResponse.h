#pragma once

#include "utility/Ptr.h"

#include <string>
#include <utility>

namespace pagemoor {

/// Who waits for an answer of the store. A counted object implements it, and may be gone when the answer
/// comes.
class IWSResponse {
public:
    virtual ~IWSResponse() = default;

    virtual void onSuccess() = 0;
    virtual void onSuccess(const std::string& /*text*/) {}
    virtual void onFailure(const std::string& title, const std::string& message) = 0;
};

/// The one who waits, if anybody does. He is answered once, and may ask something else while he hears it.
class PendingResponse {
public:
    /// Takes the place of whoever waited, who is never answered then.
    void waitFor(IWSResponse* next) { receiver = next; }
    void succeed() {
        answer([](IWSResponse& r) { r.onSuccess(); });
    }
    void fail(const std::string& title, const std::string& message) {
        answer([&](IWSResponse& r) { r.onFailure(title, message); });
    }

private:
    template <class Answer>
    void answer(const Answer& tell) {
        auto waiting = std::exchange(receiver, nullptr);
        auto alive = waiting.hold();
        if (alive) tell(*waiting.get());
    }

    kiv::util::WeakPtr<IWSResponse> receiver;
};

} // namespace pagemoor
