#pragma once

#include <type_traits>
#include <utility>

namespace kiv::util {

/// Sets a variable to a value. Returns false if the variable already had this value.
template <class T>
bool setIfDifferent(T& variable, std::type_identity_t<T> value) {
    if (variable == value) return false;
    variable = std::move(value);
    return true;
}

} // namespace kiv::util
