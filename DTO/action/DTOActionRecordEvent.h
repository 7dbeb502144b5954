#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionRecordEvent : public DTOAction {
    RECORD(DTOActionRecordEvent, DTOAction, "Record Event")
    FIELD(std::string, Event, "Event")
};

} // namespace pagemoor
