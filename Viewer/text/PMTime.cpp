#include "Viewer/text/PMTime.h"

#include "utility/Log.h"
#include "utility/StringUtil.h"

namespace pagemoor {

using kiv::util::Stopwatch;
using kiv::util::StringUtil;
using kiv::util::log::Log;

namespace {

/// The time in seconds at which a stopwatch stops: 59:59. A countdown can be longer.
constexpr int maxSeconds = 3599;

std::string toTwoDigits(std::int64_t number) { return (number < 10 ? "0" : "") + std::to_string(number); }

} // namespace

int PMTime::instanceCount = 0;

PMTime::PMTime(Page& page, Ptr<DTOPMTime> record)
    : Text(page, record), countdownSeconds(record->getStartTime()),
      displayMinutes(record->getDisplayMinutes()), finishActionId(record->getActionOnTimeFinished()) {
    Log::WriteInfo(StringUtil("PMTime:: Constructor {0}").add(++instanceCount).stdString());
}

PMTime::~PMTime() { Log::WriteInfo(StringUtil("PMTime:: destructor {0}").add(--instanceCount).stdString()); }

void PMTime::initWithDTO() {
    Text::initWithDTO();
    if (getDTOAs<DTOPMTime>()->getRunTimeAtStartPage())
        startTime();
    else
        showTime(std::max<std::int64_t>(0, countdownSeconds));
}

std::string PMTime::getTimerText(std::int64_t seconds) const {
    return displayMinutes ? minutesAndSeconds(seconds) : toTwoDigits(seconds % 60);
}

std::string PMTime::minutesAndSeconds(std::int64_t seconds) {
    return toTwoDigits(seconds / 60) + ":" + toTwoDigits(seconds % 60);
}

void PMTime::startTime() {
    stopwatch.start();
    running = true;
    showTime(std::max<std::int64_t>(0, countdownSeconds));
}

void PMTime::update(float dt) {
    Text::update(dt);
    if (!running || isPaused()) return;
    std::int64_t passed = stopwatch.getTime();
    std::int64_t shown = isCountdown() ? std::max<std::int64_t>(0, countdownSeconds - passed)
                                       : std::min<std::int64_t>(passed, maxSeconds);
    showTime(shown);
    running = shown != (isCountdown() ? 0 : maxSeconds);
    if (!running && isCountdown()) runActionById(finishActionId);
}

// --- Pauses

void PMTime::onEnter() {
    Text::onEnter();
    if (!areContainingBlocksVisible()) pauseTimer(Stopwatch::Block);
}

void PMTime::onBlockShown() {
    Text::onBlockShown();
    resumeTimer(Stopwatch::Block);
}

void PMTime::pause() {
    Text::pause();
    pauseTimer(Stopwatch::Page);
}

void PMTime::resume() {
    Text::resume();
    resumeTimer(Stopwatch::Page);
}

void PMTime::onApplicationDidEnterBackground() { pauseTimer(Stopwatch::App); }
void PMTime::onApplicationDidEnterForeground() { resumeTimer(Stopwatch::App); }

void PMTime::pauseTimer(Stopwatch::PauseReason reason) {
    if (stopwatch.pause(reason)) Log::WriteInfo("PMTime::pauseTimer");
}

void PMTime::resumeTimer(Stopwatch::PauseReason reason) {
    if (auto rest = stopwatch.resume(reason))
        Log::WriteInfo("PMTime::resumeTimer: deltaT=" + std::to_string(*rest));
}

} // namespace pagemoor
