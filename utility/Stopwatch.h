#pragma once

#include <cstdint>
#include <optional>
#include <utility>

namespace kiv::util {

/// A stopwatch that can be paused for several reasons at once. It continues when none of the reasons is left.
class Stopwatch {
public:
    /// The reasons for a pause. The page and the app pause the stopwatch independently.
    enum Rest { Page = 1, App = 2 };

    /// `clock` returns the current time. The stopwatch measures in the same unit.
    explicit Stopwatch(std::int64_t (*clock)()) : clock(clock) {}

    /// Restarts at 0. A paused stopwatch stays paused.
    void start() {
        begin = clock();
        if (restingSince) restingSince = begin;
    }
    /// Returns whether the stopwatch was running before this call.
    bool pause(Rest why) {
        rests |= why;
        if (restingSince) return false;
        restingSince = clock();
        return true;
    }
    /// Removes one reason for a pause. If the stopwatch continues, returns how long it was paused.
    std::optional<std::int64_t> resume(Rest why) {
        rests &= ~why;
        if (rests || !restingSince) return {};
        std::int64_t rest = clock() - *std::exchange(restingSince, std::nullopt);
        begin += rest;
        return rest;
    }
    bool isResting() const { return restingSince.has_value(); }
    std::int64_t getTime() const { return restingSince.value_or(clock()) - begin; }

private:
    std::int64_t (*clock)();
    std::int64_t begin = 0;
    std::optional<std::int64_t> restingSince;
    int rests = 0;
};

} // namespace kiv::util
