#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionRecordEvent : public DTOAction {
    RECORD(DTOActionRecordEvent, DTOAction, "Record Event")
    FIELD(std::string, Event, "Event")
};

} // namespace pagemoor
