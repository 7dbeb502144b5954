#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// A text that is read aloud, word by word.
class DTOTextWithNarration : public DTOText {
    RECORD(DTOTextWithNarration, DTOText, "Text With Narration")
    FIELD(std::string, FolderPath, "Words Sound Folder Path")
    FIELD(std::string, FontHighlight, "Font For Highlight") ///< without effect
    FIELD(Floats, WordsTimeLength, "Words Time Length")     ///< the time at which each word begins
    FIELD(int, HighlightX, "Highlight Offset X")
    FIELD(int, HighlightY, "Highlight Offset Y")
    ACTION_ID(ActionOnFinishNarration, "Action On Finish Narration") ///< runs when the last word begins
    FIELD(std::string, NarrationFilePath, "Narration File Path")
    FIELD(float, NarrationVolume, "Narration Volume", 0.6f) ///< without effect
    LIST(DTOWordsNarrationFolder, WordsNarrationFolder, "Words File Path")
    LIST(DTOWordsHighlightFont, WordsHighlightFolder, "Words Highlight Font")
    /// The time after which the reader can touch words to hear them. With -1 the whole text must have been
    /// read before.
    FIELD(float, WaitTime, "Word Wait Per Time", -1)
    FIELD(bool, SynchronizedOnNewVersion, "Synchronized On New Version") ///< without effect
};

} // namespace pagemoor
