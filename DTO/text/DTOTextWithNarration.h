#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// A text that is read aloud, word by word.
class DTOTextWithNarration : public DTOText {
    RECORD(DTOTextWithNarration, DTOText, "Text With Narration")
    FIELD(std::string, FolderPath, "Words Sound Folder Path")
    FIELD(std::string, FontHighlight, "Font For Highlight") ///< without effect
    FIELD(Floats, WordsTimeLength, "Words Time Length")     ///< when each word begins
    FIELD(int, HighlightX, "Highlight Offset X")
    FIELD(int, HighlightY, "Highlight Offset Y")
    ACTION_ID(ActionOnFinishNarration, "Action On Finish Narration") ///< as the last word begins
    FIELD(std::string, NarrationFilePath, "Narration File Path")
    FIELD(float, NarrationVolume, "Narration Volume", 0.6f) ///< without effect
    LIST(DTOWordsNarrationFolder, WordsNarrationFolder, "Words File Path")
    LIST(DTOWordsHighlightFont, WordsHighlightFolder, "Words Highlight Font")
    FIELD(float, WaitTime, "Word Wait Per Time", -1) ///< until words can be touched; -1 waits for the end
    FIELD(bool, SynchronizedOnNewVersion, "Synchronized On New Version") ///< without effect
};

} // namespace pagemoor
