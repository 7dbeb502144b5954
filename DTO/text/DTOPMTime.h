#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// A clock, or a timer. One that others start has "Run Time At Start Page" 0, and among its own actions a
/// "Start Time" for them to name. It rests while the app is away.
class DTOPMTime : public DTOText {
    RECORD(DTOPMTime, DTOText, "PMTime")
    FIELD(bool, RunTimeAtStartPage, "Run Time At Start Page", true)
    FIELD(int, StartTime, "Start Time") ///< counts down from here; 0 counts up
    ID_OF(DTOAction, ActionOnTimeFinished, "Action On Time Finished")
    FIELD(bool, DisplayMinutes, "Display Minutes", true)
    FIELD(std::string, ActionOnTick, "Action On Tick") ///< without effect
};

} // namespace pagemoor
