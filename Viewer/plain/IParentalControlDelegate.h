#pragma once

#include <string>

namespace pagemoor {

class Action;
class Page;

/// Waits at a parental gate.
class IParentalControlDelegate {
public:
    virtual ~IParentalControlDelegate() = default;
    /// An adult has answered.
    virtual void onSuccess() = 0;
};

/// Keeps a press, or a purchase, from counting until an adult has answered.
class ParentGate {
public:
    virtual ~ParentGate() = default;
    /// Null when the page has no gate with that id: then nothing keeps the press from counting.
    static ParentGate* find(const Page& page, const std::string& id);
    virtual void show(IParentalControlDelegate* waiting) = 0;
    /// Whether the purchase may begin. Every purchase takes an answer of its own: it waits for that of the
    /// press on its button, or opens the gate itself, and runs anew when an adult has answered.
    virtual bool mayBuy(IParentalControlDelegate& button, Action& purchase) = 0;
};

} // namespace pagemoor
