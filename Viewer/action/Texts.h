#pragma once

#include "DTO/action/DTOActionStartNarration.h"
#include "DTO/action/DTOActionStartTime.h"
#include "DTO/action/DTOActionStopNarration.h"
#include "DTO/action/DTOActionStopTime.h"
#include "DTO/action/DTOActionUpdateEmail.h"
#include "DTO/action/DTOActionUpdateText.h"
#include "DTO/action/DTOActionVerifyIfPageHasCustomNarration.h"
#include "Viewer/action/ActionWithCondition.h"
#include "Viewer/text/PMTime.h"

/// Actions that change texts, read them aloud, or control the clocks of games.
namespace pagemoor {

struct ActionUpdateText : ActionOnDrawnNodes<DTOActionUpdateText> {
    using ActionOnDrawnNodes::ActionOnDrawnNodes;
    Ptr<engine::Action> getBaseAction() override;
};

/// Shows the name of the reader who is logged in: the email address up to the "@".
class ActionUpdateEmail : public ActionOnDrawnNodes<DTOActionUpdateEmail> {
public:
    using ActionOnDrawnNodes::ActionOnDrawnNodes;
    Ptr<engine::Action> getBaseAction() override;

private:
    std::string getFormattedText() const;

    std::string shownReaderName;
};

// --- Narration

/// Reads a text aloud. The next action waits until the text has been read. If the reading starts again
/// meanwhile, the next action waits for the end of the new reading. The text is only read if the number of
/// times in its record is equal to the number of its words.
struct ActionStartNarration : ActionOf<DTOActionStartNarration> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;
    Ptr<engine::Action> combineWithSoundAndTiming(Ptr<engine::Action> baseAction) override;
};

/// Checks whether the reader has recorded a narration for the page.
struct ActionVerifyIfPageHasCustomNarration : ActionVerify<DTOActionVerifyIfPageHasCustomNarration> {
    using ActionVerify::ActionVerify;
    bool isConditionMet() const override;
};

/// Stops the reading of a text. Also stops the movements of the items in "Stop All Actions From objects".
/// Fades, tints and animations of these items continue.
struct ActionStopNarration : ActionCall<DTOActionStopNarration> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

// --- Clocks

struct ActionStartTime : ActionCall<DTOActionStartTime, PMTime> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override {
        return checkTargetAndCreateCall("Time/ActionStartTime", 19);
    }
    void callback(PMTime& target) override { target.startTime(); }
};

struct ActionStopTime : ActionCall<DTOActionStopTime, PMTime> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override {
        return checkTargetAndCreateCall("Time/ActionStopTime", 27);
    }
    void callback(PMTime& target) override { target.stopTime(); }
};

} // namespace pagemoor
