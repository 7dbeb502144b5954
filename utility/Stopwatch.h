#pragma once

#include <cstdint>
#include <optional>
#include <utility>

namespace kiv::util {

/// Counts on one of the clocks, and stands still while anybody wants it to.
class Stopwatch {
public:
    /// Each may want a rest of its own.
    enum Rest { Page = 1, App = 2 };

    /// Counts in the units of that clock.
    explicit Stopwatch(std::int64_t (*clock)()) : clock(clock) {}

    /// From 0. A rest under way goes on.
    void start() {
        begin = clock();
        if (restingSince) restingSince = begin;
    }
    /// Answers whether the watch went until now.
    bool pause(Rest why) {
        rests |= why;
        if (restingSince) return false;
        restingSince = clock();
        return true;
    }
    /// Answers how long it stood still, when it goes again.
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
