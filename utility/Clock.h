#pragma once

#include <cstdint>

namespace kiv::util {

/// The clocks of the program. Tests and scripts can freeze the clocks and advance them manually.
class Clock {
public:
    /// Returns the seconds since 1970.
    static std::int64_t seconds();
    /// Returns the microseconds since 1970.
    static std::int64_t microseconds();
    /// Returns the processor time that the process has used, in microseconds. After `freezeAllClocksAt`, the
    /// processor time begins at 0 and changes only when `advance` is called.
    static std::int64_t processorTime();

    /// Freezes the clock at `microseconds` since 1970, and also freezes the processor time.
    static void freezeAllClocksAt(std::int64_t microseconds);
    /// Freezes the clock at `microseconds` since 1970. The processor time is not frozen, so that the program
    /// can still measure how long its functions take.
    static void freezeTimeOfDayAt(std::int64_t microseconds);
    /// Advances the frozen clocks. Has no effect if the clocks are running.
    static void advance(std::int64_t microseconds);
    /// Uses the real clocks again.
    static void release();
};

} // namespace kiv::util
