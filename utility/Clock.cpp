#include "utility/Clock.h"

#include <chrono>
#include <ctime>
#include <optional>

namespace kiv::util {

namespace {

struct FrozenTime {
    std::int64_t start, now;
    bool includesProcessorTime;
};
std::optional<FrozenTime> frozenTime;

} // namespace

std::int64_t Clock::microseconds() {
    if (frozenTime) return frozenTime->now;
    using namespace std::chrono;
    return duration_cast<std::chrono::microseconds>(system_clock::now().time_since_epoch()).count();
}

std::int64_t Clock::seconds() { return microseconds() / 1000000; }

std::int64_t Clock::processorTime() {
    if (frozenTime && frozenTime->includesProcessorTime) return frozenTime->now - frozenTime->start;
    return std::int64_t(std::clock()) * 1000000 / CLOCKS_PER_SEC;
}

void Clock::freezeAllClocksAt(std::int64_t microseconds) { frozenTime = {microseconds, microseconds, true}; }
void Clock::freezeTimeOfDayAt(std::int64_t microseconds) { frozenTime = {microseconds, microseconds, false}; }

void Clock::advance(std::int64_t microseconds) {
    if (frozenTime) frozenTime->now += microseconds;
}

void Clock::release() { frozenTime.reset(); }

} // namespace kiv::util
