#pragma once

#include "DTO/book/DTOBookPage.h"

namespace pagemoor {

/// A page for recording the narration of the book. It takes the pictures "btnNext.png" and "hear.png", and
/// the font of its texts from the "Text Style". Texts that lie in a container are recorded only with a
/// "Language".
class DTORecordingPage : public DTOBookPage {
    RECORD(DTORecordingPage, DTOBookPage, "Recording Page")
    OWNED(DTOMicRecording, MicRecording, "Mic Recording")
    LIST(DTOPageSelector, PageSelector, "Page Selector")
    OWNED(DTOText, TextStyle, "Text Style")
    FIELD(int, HintPlayPositionX, "Hint Position X", 820)
    FIELD(int, HintPlayPositionY, "Hint Position Y", 143)
    FIELD(int, NextPositionX, "Next Position X")
    FIELD(int, NextPositionY, "Next Position Y")
};

} // namespace pagemoor
