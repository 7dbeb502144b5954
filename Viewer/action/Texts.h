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

/// Actions that change texts, read them aloud, and run the clocks of games.
namespace pagemoor {

struct ActionUpdateText : ActionOnLook<DTOActionUpdateText> {
    using ActionOnLook::ActionOnLook;
    Ptr<engine::Action> getBaseAction() override;
};

/// Shows who is logged in: the name before the "@".
class ActionUpdateEmail : public ActionOnLook<DTOActionUpdateEmail> {
public:
    using ActionOnLook::ActionOnLook;
    Ptr<engine::Action> getBaseAction() override;

private:
    std::string getFormattedText() const;

    std::string shown;
};

// --- Reading aloud

/// Lasts about as long as the reading, also when that begins anew. Texts whose times do not fit their words
/// are not read.
struct ActionStartNarration : ActionOf<DTOActionStartNarration> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;
    Ptr<engine::Action> wrap(Ptr<engine::Action> base) override;
};

/// Asks whether the reader has recorded the page himself.
struct ActionVerifyIfPageHasCustomNarration : ActionVerify<DTOActionVerifyIfPageHasCustomNarration> {
    using ActionVerify::ActionVerify;
    bool verify() const override;
};

/// Also stops what items do that go with the reading.
struct ActionStopNarration : ActionCall<DTOActionStopNarration> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

// --- Clocks

struct ActionStartTime : ActionCall<DTOActionStartTime, PMTime> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override { return checked("Time/ActionStartTime", 19); }
    void callback(PMTime& target) override { target.startTime(); }
};

struct ActionStopTime : ActionCall<DTOActionStopTime, PMTime> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override { return checked("Time/ActionStopTime", 27); }
    void callback(PMTime& target) override { target.stopTime(); }
};

} // namespace pagemoor
