#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionCallAnotherPageAction : public DTOAction {
    RECORD(DTOActionCallAnotherPageAction, DTOAction, "Call Another Page Action")
    FIELD(std::string, ActionToCallId, "Action To Call Id")
    FIELD(std::string, PageId, "Page Id")
};

} // namespace pagemoor
