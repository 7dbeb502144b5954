#include "utility/Clock.h"

#include <ctime>
#include <optional>

namespace kiv::util {

namespace {

struct FrozenTime {
    std::int64_t start, now;
    bool includesAllClocks;
};
std::optional<FrozenTime> frozenTime;

} // namespace

std::int64_t Clock::realMicroseconds() {
    // `std::chrono::steady_clock` would stop while the device sleeps.
    std::timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::int64_t(time.tv_sec) * 1000000 + time.tv_nsec / 1000;
}

std::int64_t Clock::microseconds() { return frozenTime ? frozenTime->now : realMicroseconds(); }
std::int64_t Clock::seconds() { return microseconds() / 1000000; }

std::int64_t Clock::secondsSince1970() {
    return frozenTime && frozenTime->includesAllClocks ? seconds() : std::int64_t(std::time(nullptr));
}

std::int64_t Clock::processorTime() {
    if (frozenTime && frozenTime->includesAllClocks) return frozenTime->now - frozenTime->start;
    return std::int64_t(std::clock()) * 1000000 / CLOCKS_PER_SEC;
}

void Clock::freezeAllClocksAt(std::int64_t microseconds) { frozenTime = {microseconds, microseconds, true}; }
void Clock::freezeDurations() { frozenTime = {0, microseconds(), false}; }

void Clock::advance(std::int64_t microseconds) {
    if (frozenTime) frozenTime->now += microseconds;
}

void Clock::release() { frozenTime.reset(); }

} // namespace kiv::util
