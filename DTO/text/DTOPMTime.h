#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// A text that shows a stopwatch or a countdown. The clock is paused while the page or the app is paused. If
/// the text is in a block that is not visible yet, the clock is paused until the block appears.
///
/// If an action shall start the clock, "Run Time At Start Page" must be 0, and the clock needs an action of
/// the class "Start Time".
class DTOPMTime : public DTOText {
    RECORD(DTOPMTime, DTOText, "PMTime")
    FIELD(bool, RunTimeAtStartPage, "Run Time At Start Page", true)
    /// The duration of a countdown in whole seconds. 0 stands for a stopwatch.
    FIELD(int, StartTime, "Start Time")
    ID_OF(DTOAction, ActionOnTimeFinished, "Action On Time Finished")
    /// With 0, only the seconds of the current minute are shown: after 65 seconds, the text is "05".
    FIELD(bool, DisplayMinutes, "Display Minutes", true)
    FIELD(std::string, ActionOnTick, "Action On Tick") ///< without effect
};

} // namespace pagemoor
