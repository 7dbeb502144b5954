/*
 * Measures processor time between the construction and destruction of an object, then reports it.
 * TimeMeasure passes its result to registered listeners, which write it to the log, whereas
 * PMTimeMonitor writes there directly. The listeners are shared by all measurements and are not
 * owned here, so each must outlive the last measurement.
 */
#include "utility/TimeMeasure.h"

#include "utility/Clock.h"
#include "utility/Log.h"
#include "utility/StringUtil.h"

#include <vector>

namespace kiv::util::timeMeasure {

namespace {
std::vector<ITimeMeasure*>& listeners() {
    // Created on the first call, so listeners can register even during static initialization.
    static std::vector<ITimeMeasure*> list;
    return list;
}
} // namespace

TimeMeasure::TimeMeasure(std::string label) : label(std::move(label)), start(Clock::processorTime()) {}

TimeMeasure::~TimeMeasure() {
    // Set before the loop, because listeners read it. Microseconds are cut to whole milliseconds:
    // 12,900 gives 12.
    milliseconds = int((Clock::processorTime() - start) / 1000);
    for (ITimeMeasure* listener : listeners()) listener->write(*this);
}

void TimeMeasure::Registry(ITimeMeasure* listener) { listeners().push_back(listener); }

void LogTimeMeasure::write(const TimeMeasure& measure) {
    log::Log::WriteInfo(
        StringUtil("{0} -> [{1}ms]").add(measure.getLabel()).add(measure.getMilliseconds()).stdString());
}

} // namespace kiv::util::timeMeasure

namespace pagemoor {

using kiv::util::Clock;

namespace {
void writeSeconds(const std::string& label, double seconds) {
    kiv::util::log::Log::WriteInfo(label + " -> [" + kiv::util::toText(seconds) + " s]");
}
} // namespace

void CCLogTimeMeasure::write(const kiv::util::timeMeasure::TimeMeasure& measure) {
    writeSeconds(measure.getLabel(), measure.getMilliseconds() / 1000.0);
}

PMTimeMonitor::PMTimeMonitor(std::string label) : label(std::move(label)), start(Clock::processorTime()) {}

PMTimeMonitor::~PMTimeMonitor() { writeSeconds(label, double(Clock::processorTime() - start) / 1000000); }

} // namespace pagemoor
