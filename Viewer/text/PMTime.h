#pragma once

#include "DTO/text/DTOPMTime.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/text/Text.h"
#include "utility/Clock.h"
#include "utility/Stopwatch.h"

namespace pagemoor {

/// A text that shows the time of a game: how long it lasts, or how much is left. Time in which the page or
/// the app rests does not count.
class PMTime : public Text, public PMEventListener {
public:
    PMTime(Page& page, Ptr<DTOPMTime> description);
    ~PMTime() override;
    static Ptr<PMTime> timeWithDTO(Page& page, Ptr<DTOPMTime> description) {
        return build<PMTime>(page, std::move(description));
    }

    void startTime();
    /// The time that was reached stays to be read.
    void stopTime() { running = false; }
    /// The page rests, or the app.
    bool isPaused() const { return watch.isResting(); }
    /// As "01:15", or "15" for a label without minutes.
    std::string getTimerText(std::int64_t seconds) const;
    static std::string minutesAndSeconds(std::int64_t seconds);

    void update(float dt) override;
    void pause() override;
    void resume() override;
    void onApplicationDidEnterBackground() override;
    void onApplicationDidEnterForeground() override;

protected:
    void initWithDTO() override;

private:
    bool isCountdown() const { return countdownFrom > 0; }
    void showTime(std::int64_t seconds) { updateText(getTimerText(seconds)); }
    void pauseTimer(kiv::util::Stopwatch::Rest why);
    void resumeTimer(kiv::util::Stopwatch::Rest why);

    static int instances;

    const std::int64_t countdownFrom;
    const bool displayMinutes;
    const std::string finishActionId;
    bool running = false;
    kiv::util::Stopwatch watch{kiv::util::Clock::seconds};
};

} // namespace pagemoor
