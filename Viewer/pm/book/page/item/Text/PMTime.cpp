/*
 * Shows a clock as text that counts down to zero or up to 59:59. Each update takes the time from
 * the clock's distance to `start` and does not add up frames, so slow frames cause no drift. A
 * rest of the page or the app freezes the text, and its length is added to `start` afterwards.
 */
#include "Viewer/pm/book/page/item/Text/PMTime.h"

#include "utility/Clock.h"
#include "utility/Log.h"
#include "utility/StringUtil.h"

namespace pagemoor {

using kiv::util::Clock;
using kiv::util::StringUtil;
using kiv::util::log::Log;

namespace {

/// 59:59, beyond which the label has no room.
constexpr int longest = 3599;

std::string twoDigits(std::int64_t number) { return (number < 10 ? "0" : "") + std::to_string(number); }

} // namespace

int PMTime::instances = 0;

PMTime::PMTime(Ptr<DTOPMTime> description)
    : Text(description), countdownFrom(description->getStartTime()),
      displayMinutes(description->getDisplayMinutes()),
      finishActionId(description->getActionOnTimeFinished()) {
    Log::WriteInfo(StringUtil("PMTime:: Constructor {0}").add(++instances).stdString());
}

PMTime::~PMTime() { Log::WriteInfo(StringUtil("PMTime:: destructor {0}").add(--instances).stdString()); }

void PMTime::initWithDTO() {
    Text::initWithDTO();
    if (getDTOAs<DTOPMTime>()->getRunTimeAtStartPage())
        startTime();
    else
        showTime(std::max<std::int64_t>(0, countdownFrom));
}

std::string PMTime::getTimerText(std::int64_t seconds) const {
    return (displayMinutes ? twoDigits(seconds / 60) + ":" : "") + twoDigits(seconds % 60);
}

void PMTime::startTime() {
    start = Clock::seconds();
    // A start during a rest counts the rest from now. Paused at 100, started at 130 and resumed at
    // 150, `start` becomes 150; with the old moment it would be 180, in the future.
    if (pauseStart) pauseStart = start;
    running = true;
    showTime(std::max<std::int64_t>(0, countdownFrom));
}

void PMTime::update(float dt) {
    Text::update(dt);
    if (!running || pauseStart) return;
    std::int64_t passed = Clock::seconds() - start;
    std::int64_t shown = isCountdown() ? std::max<std::int64_t>(0, countdownFrom - passed)
                                       : std::min<std::int64_t>(passed, longest);
    showTime(shown);
    // The final value is shown before the clock stops, and the next update returns early, so the
    // finish action runs once per start. Counting up ends without one.
    running = shown != (isCountdown() ? 0 : longest);
    if (!running && isCountdown()) runActionById(finishActionId);
}

// --- Rests: of the page, of the app, or of both at once

void PMTime::pause() {
    Text::pause();
    pagePaused = true;
    pauseTimer();
}

void PMTime::resume() {
    Text::resume();
    pagePaused = false;
    resumeTimer();
}

void PMTime::onApplicationDidEnterBackground() {
    inBackground = true;
    pauseTimer();
}

void PMTime::onApplicationDidEnterForeground() {
    inBackground = false;
    resumeTimer();
}

void PMTime::pauseTimer() {
    if (pauseStart) return;
    Log::WriteInfo("PMTime::pauseTimer");
    pauseStart = Clock::seconds();
}

void PMTime::resumeTimer() {
    // Page and app may rest at once: the first to stop sets the moment and the last to return ends
    // the rest, so time that both were away is added once.
    if (!pauseStart || pagePaused || inBackground) return;
    std::int64_t rest = Clock::seconds() - *pauseStart;
    Log::WriteInfo("PMTime::resumeTimer: deltaT=" + std::to_string(rest));
    start += rest;
    pauseStart.reset();
}

} // namespace pagemoor
