#pragma once

#include "DTO/item/DTOPageItemBlock.h"

namespace pagemoor {

/// An episode: a video that pauses at certain times. At each pause it shows a block of items for the reader
/// to play with.
class DTOSerialetItem : public DTOPageItemBlock {
    RECORD(DTOSerialetItem, DTOPageItemBlock, "Serialet Item")
    OWNED(DTOVideoContainer, VideoContainer, "Serialet Video")
    /// The ids of the actions that run when the video pauses. The action for a pause at 0 seconds does not
    /// run.
    FIELD(Strings, EventsId, "Events Id")
    /// The times at which the video pauses.
    FIELD(Floats, TimeInSeconds, "Time In Seconds")
    /// "Action Id Before Start Page Event" runs this number of seconds before each pause. 0 has the same
    /// effect as 1.
    FIELD(float, TimeBeforeStartPageEvent, "Time Before Start Page Event")
    ACTION_ID(ActionIdBeforeStartPageEvent, "Action Id Before Start Page Event")
    /// "Action Id After Start Page Event" runs this number of seconds after the video continues. 0 has the
    /// same effect as 1.
    FIELD(float, TimeAfterStartPageEvent, "Time After Start Page Event")
    ACTION_ID(ActionIdAfterStartPageEvent, "Action Id After Start Page Event")
    /// This action starts at the end of the video, or up to half a second earlier.
    ID_OF(DTOAction, ActionOnVideoFinish, "Action On Video Finish")
};

} // namespace pagemoor
