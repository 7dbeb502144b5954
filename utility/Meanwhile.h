#pragma once

#include <utility>

namespace kiv::util {

/// Gives a value for the time of a block, however that is left.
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
