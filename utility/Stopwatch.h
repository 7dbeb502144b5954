#pragma once

#include <cstdint>
#include <optional>
#include <utility>

namespace kiv::util {

/// A stopwatch that can be paused for several reasons at once. It continues when all reasons are removed.
class Stopwatch {
public:
    /// The reasons for a pause. The page, the app and the block around a clock pause the stopwatch
    /// independently.
    enum PauseReason { Page = 1, App = 2, Block = 4 };

    /// `clock` returns the current time. The stopwatch measures in the same unit.
    explicit Stopwatch(std::int64_t (*clock)()) : clock(clock) {}

    /// Restarts at 0. A paused stopwatch stays paused.
    void start() {
        startTime = clock();
        if (pausedSince) pausedSince = startTime;
    }
    /// Adds a reason for a pause. Returns whether the stopwatch was running before this call.
    bool pause(PauseReason reason) {
        pauseReasons |= reason;
        if (pausedSince) return false;
        pausedSince = clock();
        return true;
    }
    /// Removes a reason for a pause. If the stopwatch continues, returns how long it was paused, otherwise no
    /// value.
    std::optional<std::int64_t> resume(PauseReason reason) {
        pauseReasons &= ~reason;
        if (pauseReasons || !pausedSince) return {};
        std::int64_t rest = clock() - *std::exchange(pausedSince, std::nullopt);
        startTime += rest;
        return rest;
    }
    bool isPaused() const { return pausedSince.has_value(); }
    std::int64_t getTime() const { return pausedSince.value_or(clock()) - startTime; }

private:
    std::int64_t (*clock)();
    std::int64_t startTime = 0;
    std::optional<std::int64_t> pausedSince;
    int pauseReasons = 0; ///< a combination of `PauseReason` values
};

} // namespace kiv::util
