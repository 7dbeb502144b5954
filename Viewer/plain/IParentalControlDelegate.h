#pragma once

#include <string>
#include <utility>

namespace pagemoor {

class Page;

/// Waits at a parental gate.
class IParentalControlDelegate {
public:
    virtual ~IParentalControlDelegate() = default;
    /// An adult has answered.
    virtual void onSuccess() = 0;
};

/// Keeps a press from counting until an adult has answered.
class ParentGate {
public:
    virtual ~ParentGate() = default;
    /// Null when the page has no gate with that id: then nothing keeps the press from counting.
    static ParentGate* find(const Page& page, const std::string& id);
    virtual void show(IParentalControlDelegate* waiting) = 0;
    /// Null while nobody waits.
    virtual IParentalControlDelegate* getWaiting() const = 0;
    /// Whether an adult has answered since it opened, and nothing was bought for it yet.
    bool takeAnswer() { return std::exchange(answered, false); }

protected:
    bool answered = false;
};

} // namespace pagemoor
