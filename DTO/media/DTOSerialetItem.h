#pragma once

#include "DTO/item/DTOPageItemBlock.h"

namespace pagemoor {

/// An episode: a video with blocks to play with at its stops.
class DTOSerialetItem : public DTOPageItemBlock {
    RECORD(DTOSerialetItem, DTOPageItemBlock, "Serialet Item")
    OWNED(DTOVideoContainer, VideoContainer, "Serialet Video")
    FIELD(Strings, EventsId, "Events Id")
    FIELD(Floats, TimeInSeconds, "Time In Seconds")
    FIELD(float, TimeBeforeStartPageEvent, "Time Before Start Page Event")
    ACTION_ID(ActionIdBeforeStartPageEvent, "Action Id Before Start Page Event")
    FIELD(float, TimeAfterStartPageEvent, "Time After Start Page Event")
    ACTION_ID(ActionIdAfterStartPageEvent, "Action Id After Start Page Event")
    ID_OF(DTOAction, ActionOnVideoFinish, "Action On Video Finish")
};

} // namespace pagemoor
