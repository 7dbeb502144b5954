#pragma once

#include <cstdint>

namespace kiv::util {

/// The clocks of the program. Tests and scripts can freeze the clocks and advance them manually.
class Clock {
public:
    /// Returns the time since the device was started, including the time while it was asleep. Use this time
    /// to measure durations, because it does not change when the time of day is corrected.
    static std::int64_t seconds();
    static std::int64_t microseconds();
    /// Returns the same time as `microseconds`, but is never frozen.
    static std::int64_t realMicroseconds();
    /// Returns the time of day. Use this time for dates, and for values that are kept between runs.
    static std::int64_t secondsSince1970();
    /// Returns the processor time that the process has used, in microseconds. After `freezeAllClocksAt`, the
    /// processor time begins at 0 and changes only when `advance` is called.
    static std::int64_t processorTime();

    /// Freezes all clocks. `seconds` and `secondsSince1970` then return the same time.
    static void freezeAllClocksAt(std::int64_t microseconds);
    /// Freezes only `seconds` and `microseconds`, at their present time.
    static void freezeDurations();
    /// Advances the frozen clocks. Has no effect if the clocks are running.
    static void advance(std::int64_t microseconds);
    /// Uses the real clocks again.
    static void release();
};

} // namespace kiv::util
