#pragma once

#include "DTO/text/DTOImageWord.h"
#include "DTO/text/DTOImageWordList.h"
#include "DTO/text/DTOTextWithNarration.h"

namespace pagemoor {

/// A narrated text that contains images. Each "[img]" in the text is replaced by the next image of the list.
class DTOTextAndImageWithNarration : public DTOTextWithNarration {
    RECORD(DTOTextAndImageWithNarration, DTOTextWithNarration, "Text and Image With Narration")
    OWNED(DTOImageWordList, ImageList, "Image Word List")

public:
    /// Returns the image words of the list. Other items in the list are left out.
    std::vector<Ptr<DTOImageWord>> getImageWordList() const {
        std::vector<Ptr<DTOImageWord>> words;
        if (auto list = getImageList())
            for (const auto& item : list->getItems())
                if (auto word = kiv::util::cast<DTOImageWord>(item)) words.push_back(word);
        return words;
    }
};

} // namespace pagemoor
