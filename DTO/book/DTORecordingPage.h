#pragma once

#include "DTO/book/DTOBookPage.h"

namespace pagemoor {

/// A page on which the reader records the narration of the book. The page shows the text of each story page
/// in the font of "Text Style". A text inside a container can only be recorded if it has a "Language".
///
/// The book must contain the images "btnNext.png" and "hear.png". "hear.png" is replaced by "ouvir.png" in
/// PT-BR, and by "escuchat.png" in ES-MX.
class DTORecordingPage : public DTOBookPage {
    RECORD(DTORecordingPage, DTOBookPage, "Recording Page")
    OWNED(DTOMicRecording, MicRecording, "Mic Recording")
    LIST(DTOPageSelector, PageSelector, "Page Selector")
    OWNED(DTOText, TextStyle, "Text Style")
    /// The position of the image "hear.png". It appears if the reader has already recorded the shown page.
    FIELD(int, HintPlayPositionX, "Hint Position X", 820)
    FIELD(int, HintPlayPositionY, "Hint Position Y", 143)
    FIELD(int, NextPositionX, "Next Position X")
    FIELD(int, NextPositionY, "Next Position Y")
};

} // namespace pagemoor
