#pragma once

#include <cstdint>
#include <string>

namespace kiv::util {

/// Creates unique identifiers, for example for records and purchases. The class has its own random number
/// generator, so that new identifiers do not change the random numbers of games.
class GUID {
public:
    /// Returns a new identifier in upper-case hexadecimal digits, for example "{1A2B3C4D5E6F7081-...}".
    static std::string newUUID();
    /// Makes the following identifiers repeatable, for example in tests.
    static void seed(std::uint64_t seed);
};

} // namespace kiv::util
