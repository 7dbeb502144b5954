#pragma once

#include "DTO/item/DTOPageItemBlock.h"

namespace pagemoor {

/// An episode: a video that pauses at certain times. At each pause it shows a block of items for the reader
/// to play with.
class DTOSerialetItem : public DTOPageItemBlock {
    RECORD(DTOSerialetItem, DTOPageItemBlock, "Serialet Item")
    OWNED(DTOVideoContainer, VideoContainer, "Serialet Video")
    FIELD(Strings, EventsId, "Events Id") ///< the ids of the actions for the times in "Time In Seconds"
    FIELD(Floats, TimeInSeconds, "Time In Seconds")
    FIELD(float, TimeBeforeStartPageEvent, "Time Before Start Page Event") ///< 0 stands for one second
    ACTION_ID(ActionIdBeforeStartPageEvent, "Action Id Before Start Page Event")
    FIELD(float, TimeAfterStartPageEvent, "Time After Start Page Event") ///< 0 stands for one second
    ACTION_ID(ActionIdAfterStartPageEvent, "Action Id After Start Page Event")
    ID_OF(DTOAction, ActionOnVideoFinish, "Action On Video Finish")
};

} // namespace pagemoor
