#pragma once

#include <cstdint>
#include <string>

namespace kiv::util {

/// Makes the identifiers of records, purchases and sessions. It has a generator of its own, so that a new
/// record leaves the draws of the games alone.
class GUID {
public:
    /// Upper-case hexadecimal, as "{1A2B3C4D5E6F7081-...}"; never the same twice.
    static std::string newUUID();
    /// Makes the identifiers of a run repeatable.
    static void seed(std::uint64_t seed);
};

} // namespace kiv::util
