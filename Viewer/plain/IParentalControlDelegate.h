#pragma once

#include <string>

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
    /// False when the page has no gate with that id: then nothing keeps the press from counting.
    static bool show(const Page& page, const std::string& gateId, IParentalControlDelegate* waiting);
    virtual void show(IParentalControlDelegate* waiting) = 0;
};

} // namespace pagemoor
