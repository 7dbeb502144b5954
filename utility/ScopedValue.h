#pragma once

#include <utility>

namespace kiv::util {

/// Sets a variable until the end of the scope, then restores its previous value.
template <class T>
class ScopedValue {
public:
    ScopedValue(T& variable, T value)
        : variable(variable), previousValue(std::exchange(variable, std::move(value))) {}
    ~ScopedValue() { variable = std::move(previousValue); }
    ScopedValue(const ScopedValue&) = delete;
    ScopedValue& operator=(const ScopedValue&) = delete;

private:
    T& variable;
    T previousValue;
};

} // namespace kiv::util
