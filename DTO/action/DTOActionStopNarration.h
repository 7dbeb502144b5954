#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops the reading of a text. Actions that wait for the end of the reading do not run.
class DTOActionStopNarration : public DTOAction {
    RECORD(DTOActionStopNarration, DTOAction, "Stop Narration")
    FIELD(bool, CanClickInWordsAfterStop, "Can click in words after stop", true) ///< without effect
    /// The ids of other items whose running actions are also stopped. A tap does not start a stopped action
    /// again, until another action has started it. Fades, tints and animations of these items continue.
    IDS_OF(DTOPageItem, StopActionFromObjects, "Stop All Actions From objects")
};

} // namespace pagemoor
