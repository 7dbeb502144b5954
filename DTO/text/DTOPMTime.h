#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

class DTOPMTime : public DTOText {
    RECORD(DTOPMTime, DTOText, "PMTime")
    FIELD(bool, RunTimeAtStartPage, "Run Time At Start Page", true)
    FIELD(int, StartTime, "Start Time") ///< counts down from here; 0 counts up
    ID_OF(DTOAction, ActionOnTimeFinished, "Action On Time Finished")
    FIELD(bool, DisplayMinutes, "Display Minutes", true)
    FIELD(std::string, ActionOnTick, "Action On Tick") ///< without effect
};

} // namespace pagemoor
