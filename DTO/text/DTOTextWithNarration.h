#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// A text that is read aloud, word by word.
class DTOTextWithNarration : public DTOText {
    RECORD(DTOTextWithNarration, DTOText, "Text With Narration")
    /// The folder with the sounds of the words. It is only used if the record in "Text Word" does not contain
    /// a "Words Sound Folder Path" of its own.
    FIELD(std::string, FolderPath, "Words Sound Folder Path")
    FIELD(std::string, FontHighlight, "Font For Highlight") ///< without effect
    FIELD(Floats, WordsTimeLength, "Words Time Length")     ///< the time in seconds at which each word begins
    /// Moves words while they are read aloud. If the font has a style "After Reading", words that were
    /// already read are moved too.
    FIELD(int, HighlightX, "Highlight Offset X")
    FIELD(int, HighlightY, "Highlight Offset Y")
    /// This action already runs when the last word begins. If the reader has turned the narration off, the
    /// action runs 1 second later. With the reader's own recording, the action runs when the recording ends.
    ACTION_ID(ActionOnFinishNarration, "Action On Finish Narration")
    FIELD(std::string, NarrationFilePath, "Narration File Path")
    FIELD(float, NarrationVolume, "Narration Volume", 0.6f) ///< without effect
    LIST(DTOWordsNarrationFolder, WordsNarrationFolder, "Words File Path")
    LIST(DTOWordsHighlightFont, WordsHighlightFolder, "Words Highlight Font")
    /// The time in seconds from the opening of the page until the reader can touch words to hear them. If the
    /// value is -1, the reader must wait until the whole text has been read aloud.
    FIELD(float, WaitTime, "Word Wait Per Time", -1)
    FIELD(bool, SynchronizedOnNewVersion, "Synchronized On New Version") ///< without effect
};

} // namespace pagemoor
