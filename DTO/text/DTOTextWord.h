#pragma once

#include "DTO/text/DTOWord.h"

namespace pagemoor {

/// How the words of a text look and move.
class DTOTextWord : public DTOWord {
    RECORD(DTOTextWord, DTOWord, "Text Word")
    FIELD(std::string, FontForText, "Font For Text")
    FIELD(std::string, FontHighlight, "Font For Highlight")
    FIELD(std::string, FontForAfterReading, "Font For After Reading")
};

} // namespace pagemoor
