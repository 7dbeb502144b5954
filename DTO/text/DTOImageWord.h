#pragma once

#include "DTO/text/DTOWord.h"

namespace pagemoor {

/// A word that is shown as an image.
class DTOImageWord : public DTOWord {
    RECORD(DTOImageWord, DTOWord, "Image Word")
    OWNED(DTOSprite, ImageForText, "Image For Text")
    OWNED(DTOSprite, ImageForHighlight, "Image For Highlight")
    /// This image covers "Image For Highlight". To see the highlight, give "Image For Highlight" the "Depth"
    /// 1.
    OWNED(DTOSprite, ImageForAfterReading, "Image After Reading")
    /// The word gets the width and height of this image.
    FIELD(std::string, ReferenceImage, "Reference Image")
};

} // namespace pagemoor
