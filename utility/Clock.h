#pragma once

#include <cstdint>

namespace kiv::util {

/// Where the whole program reads the time. Tests and scripted runs stop the real clocks and move them by
/// hand.
class Clock {
public:
    /// Seconds since 1970.
    static std::int64_t seconds();
    /// The time of day: microseconds since 1970.
    static std::int64_t microseconds();
    /// Microseconds that the process has kept a processor busy; by hand, those since `stopAt`.
    static std::int64_t processorTime();

    static void stopAt(std::int64_t microseconds);
    /// The same for the time of day alone: what work takes is still told as it is.
    static void stopDayAt(std::int64_t microseconds);
    static void advance(std::int64_t microseconds);
    /// Back to the real clocks.
    static void release();
};

} // namespace kiv::util
