#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionRecordEvent : public DTOAction {
    RECORD(DTOActionRecordEvent, DTOAction, "Record Event")
    FIELD(std::string, Event, "Event")
};

} // namespace pagemoor
