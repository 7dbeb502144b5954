#pragma once

#include <string>

namespace pagemoor {

class Action;
class Page;

/// Receives the result of a parental gate.
class IParentalControlDelegate {
public:
    virtual ~IParentalControlDelegate() = default;
    /// Called when an adult has answered the question of the gate.
    virtual void onSuccess() = 0;
};

/// A question that only an adult can answer. Buttons and purchases have no effect until it is answered.
class ParentGate {
public:
    virtual ~ParentGate() = default;
    /// Returns null if the page has no gate with this id. In this case, no question is asked.
    static ParentGate* find(const Page& page, const std::string& id);
    virtual void show(IParentalControlDelegate* delegate) = 0;
    /// Returns whether the purchase may start now. An adult must answer the question again for each purchase.
    /// If this has not happened yet, the gate opens, and repeats the purchase action after the answer.
    virtual bool isPurchaseAllowed(IParentalControlDelegate& button, Action& purchase) = 0;
};

} // namespace pagemoor
