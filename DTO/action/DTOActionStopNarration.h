#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Ends a reading, and what was to follow it.
class DTOActionStopNarration : public DTOAction {
    RECORD(DTOActionStopNarration, DTOAction, "Stop Narration")
    FIELD(bool, CanClickInWordsAfterStop, "Can click in words after stop", true) ///< without effect
    IDS_OF(DTOPageItem, StopActionFromObjects, "Stop All Actions From objects")
};

} // namespace pagemoor
