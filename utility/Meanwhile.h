#pragma once

#include <utility>

namespace kiv::util {

/// Sets a variable until the end of the scope, then restores its previous value.
template <class T>
class Meanwhile {
public:
    Meanwhile(T& place, T value) : place(place), before(std::exchange(place, std::move(value))) {}
    ~Meanwhile() { place = std::move(before); }
    Meanwhile(const Meanwhile&) = delete;
    Meanwhile& operator=(const Meanwhile&) = delete;

private:
    T& place;
    T before;
};

} // namespace kiv::util
