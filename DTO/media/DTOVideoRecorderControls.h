#pragma once

#include "DTO/media/DTOCameraControls.h"

namespace pagemoor {

class DTOVideoRecorderControls : public DTOCameraControls {
    RECORD(DTOVideoRecorderControls, DTOCameraControls, "Video Recorder Controls")
    OWNED(DTOSimpleButton, ButtonStopRecording, "Stop Recording Button")
    OWNED(DTOSimpleButton, ButtonStopVideo, "Stop Video Button")
    OWNED(DTOSimpleButton, ButtonPlayVideo, "Play Video Button")
};

} // namespace pagemoor
