#pragma once

#include <cstddef>
#include <exception>
#include <string>

namespace kiv::util {

/// An exception for invalid data. It must be thrown by value, and is caught as `const std::exception&`.
class KIVException : public std::exception {
public:
    explicit KIVException(std::string message) : message(std::move(message)) {}
    const char* what() const noexcept override { return message.c_str(); }

    /// Prevents `throw new KIVException`, because a pointer would not be caught by handlers of
    /// `std::exception`.
    static void* operator new(std::size_t) = delete;

private:
    std::string message;
};

} // namespace kiv::util
