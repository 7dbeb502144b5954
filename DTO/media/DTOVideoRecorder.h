#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An item with which the reader records a video and watches it.
class DTOVideoRecorder : public DTOPageItem {
    RECORD(DTOVideoRecorder, DTOPageItem, "Video Recorder")
    OWNED(DTOVideoRecorderControls, VideoRecorderControls, "Video Recorder Controls")
    OWNED(DTOVideoContainer, RecordedVideo, "Recorded Video")
    OWNED(DTOSprite, Background, "Background")
    ID_OF(DTOAction, ActionOnStartVideoCapture, "Action On Start Video Capture")
    ID_OF(DTOAction, ActionOnStopVideoCapture, "Action On Stop Video Capture")
    ID_OF(DTOAction, ActionOnDeviceMute, "Action On Device Mute")
};

} // namespace pagemoor
