#include "utility/Clock.h"

#include <chrono>
#include <ctime>
#include <optional>

namespace kiv::util {

namespace {

struct Stopped {
    std::int64_t start, now;
    bool workToo;
};
std::optional<Stopped> stopped;

} // namespace

std::int64_t Clock::microseconds() {
    if (stopped) return stopped->now;
    using namespace std::chrono;
    return duration_cast<std::chrono::microseconds>(system_clock::now().time_since_epoch()).count();
}

std::int64_t Clock::seconds() { return microseconds() / 1000000; }

std::int64_t Clock::processorTime() {
    if (stopped && stopped->workToo) return stopped->now - stopped->start;
    return std::int64_t(std::clock()) * 1000000 / CLOCKS_PER_SEC;
}

void Clock::stopAt(std::int64_t microseconds) { stopped = {microseconds, microseconds, true}; }
void Clock::stopDayAt(std::int64_t microseconds) { stopped = {microseconds, microseconds, false}; }

void Clock::advance(std::int64_t microseconds) {
    if (stopped) stopped->now += microseconds;
}

void Clock::release() { stopped.reset(); }

} // namespace kiv::util
