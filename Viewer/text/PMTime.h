#pragma once

#include "DTO/text/DTOPMTime.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/text/Text.h"
#include "utility/Clock.h"
#include "utility/Stopwatch.h"

namespace pagemoor {

/// A text that shows how long a game has lasted, or how much time is left. The time stops while the page or
/// the app is paused. In a later block of a `PageItemBlock`, the time begins when this block appears.
class PMTime : public Text, public PMEventListener {
public:
    PMTime(Page& page, Ptr<DTOPMTime> record);
    ~PMTime() override;
    static Ptr<PMTime> timeWithDTO(Page& page, Ptr<DTOPMTime> record) {
        return createText<PMTime>(page, std::move(record));
    }

    void startTime();
    /// Stops the time. The last value remains visible.
    void stopTime() { running = false; }
    /// Returns whether the page or the app is paused, or whether the block of this text has not appeared yet.
    bool isPaused() const { return stopwatch.isPaused(); }
    /// Returns a time as "01:15", or only its seconds if "Display Minutes" is 0.
    std::string getTimerText(std::int64_t seconds) const;
    static std::string minutesAndSeconds(std::int64_t seconds);

    void onEnter() override;
    void onBlockShown() override;
    void update(float dt) override;
    void pause() override;
    void resume() override;
    void onApplicationDidEnterBackground() override;
    void onApplicationDidEnterForeground() override;

protected:
    void initWithDTO() override;

private:
    bool isCountdown() const { return countdownSeconds > 0; }
    void showTime(std::int64_t seconds) { updateText(getTimerText(seconds)); }
    void pauseTimer(kiv::util::Stopwatch::PauseReason reason);
    void resumeTimer(kiv::util::Stopwatch::PauseReason reason);

    static int instanceCount; ///< used only in log messages

    const std::int64_t countdownSeconds;
    const bool displayMinutes;
    const std::string finishActionId;
    bool running = false;
    kiv::util::Stopwatch stopwatch{kiv::util::Clock::seconds};
};

} // namespace pagemoor
