#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionCallAnotherPageAction : public DTOAction {
    RECORD(DTOActionCallAnotherPageAction, DTOAction, "Call Another Page Action")
    FIELD(std::string, ActionToCallId, "Action To Call Id")
    FIELD(std::string, PageId, "Page Id")
};

} // namespace pagemoor
