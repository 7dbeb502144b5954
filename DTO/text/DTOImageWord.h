#pragma once

#include "DTO/text/DTOWord.h"

namespace pagemoor {

/// A word shown as a picture.
class DTOImageWord : public DTOWord {
    RECORD(DTOImageWord, DTOWord, "Image Word")
    OWNED(DTOSprite, ImageForText, "Image For Text")
    OWNED(DTOSprite, ImageForHighlight, "Image For Highlight")
    OWNED(DTOSprite, ImageForAfterReading, "Image After Reading")
    FIELD(std::string, ReferenceImage, "Reference Image")
};

} // namespace pagemoor
