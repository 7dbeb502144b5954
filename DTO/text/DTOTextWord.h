#pragma once

#include "DTO/text/DTOWord.h"

namespace pagemoor {

/// The fonts, sounds and touch behaviour of all words in a text. The fonts are the names of bitmap fonts.
/// They have no effect if the text uses a font of the book.
class DTOTextWord : public DTOWord {
    RECORD(DTOTextWord, DTOWord, "Text Word")
    FIELD(std::string, FontForText, "Font For Text")
    FIELD(std::string, FontHighlight, "Font For Highlight")
    FIELD(std::string, FontForAfterReading, "Font For After Reading")
};

} // namespace pagemoor
