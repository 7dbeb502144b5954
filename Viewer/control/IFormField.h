#pragma once

#include <string>

namespace pagemoor {

/// Something in a form that the reader fills in.
class IFormField {
public:
    virtual ~IFormField() = default;
    virtual std::string getValue() const = 0;
    /// Back to the value at the start.
    virtual void clear() = 0;
};

} // namespace pagemoor
