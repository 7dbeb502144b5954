#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

/// A group of buttons for recording the reader's voice and playing the recording. Set "Anchor X" and "Anchor
/// Y" to 0. Otherwise all parts are displaced.
class DTOMicRecording : public DTOItemGroup {
    RECORD(DTOMicRecording, DTOItemGroup, "Mic Recording")
    /// The position of the image "hear.png" in older books. Newer books have the position in the "Recording
    /// Page".
    FIELD(int, HintPlayX, "Hint Play Position X", 820)
    FIELD(int, HintPlayY, "Hint Play Position Y", 143)
    ACTION_ID(ActionOnRecord, "Action On Record")
    ACTION_ID(ActionOnStop, "Action On Stop")
    ACTION_ID(ActionOnPlay, "Action On Play") ///< without effect
    FIELD(float, MinValue, "Min Value")       ///< without effect
    FIELD(float, MaxValue, "Max Value", 1)    ///< without effect
    OWNED(DTOSimpleButton, RecordingButton, "Recording Button")
    OWNED(DTOSimpleButton, PlayButton, "Play Button")
    OWNED(DTOSimpleButton, StopButton, "Stop Button")
    OWNED(DTOPowerGraph, PowerGraph, "Power Graph")
};

} // namespace pagemoor
