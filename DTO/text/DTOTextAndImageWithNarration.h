#pragma once

#include "DTO/text/DTOTextWithNarration.h"

namespace pagemoor {

/// A narrated text with pictures among its words.
class DTOTextAndImageWithNarration : public DTOTextWithNarration {
    RECORD(DTOTextAndImageWithNarration, DTOTextWithNarration, "Text and Image With Narration")
    OWNED(DTOImageWordList, ImageList, "Image Word List")
};

} // namespace pagemoor
