#pragma once

#include <cstddef>
#include <exception>
#include <string>

namespace kiv::util {

/// Data that the code cannot work with. Thrown by value, caught as `const std::exception&`.
class KIVException : public std::exception {
public:
    explicit KIVException(std::string message) : message(std::move(message)) {}
    const char* what() const noexcept override { return message.c_str(); }

    /// A pointer to an exception slips past every handler.
    static void* operator new(std::size_t) = delete;

private:
    std::string message;
};

} // namespace kiv::util
