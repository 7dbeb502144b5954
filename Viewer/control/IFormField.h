#pragma once

#include <string>

namespace pagemoor {

/// A field of a form that the reader fills in.
class IFormField {
public:
    virtual ~IFormField() = default;
    virtual std::string getValue() const = 0;
    /// Empties a text box, or returns a check box to its initial state.
    virtual void clear() = 0;
};

} // namespace pagemoor
