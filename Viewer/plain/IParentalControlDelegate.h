#pragma once

namespace pagemoor {

/// Waits at a parental gate.
class IParentalControlDelegate {
public:
    virtual ~IParentalControlDelegate() = default;
    /// An adult has answered.
    virtual void onSuccess() = 0;
};

} // namespace pagemoor
