#pragma once

#include "DTO/text/DTOImageWord.h"
#include "DTO/text/DTOImageWordList.h"
#include "DTO/text/DTOTextWithNarration.h"

namespace pagemoor {

/// A narrated text with pictures among its words: one at each "[img]" of the text.
class DTOTextAndImageWithNarration : public DTOTextWithNarration {
    RECORD(DTOTextAndImageWithNarration, DTOTextWithNarration, "Text and Image With Narration")
    OWNED(DTOImageWordList, ImageList, "Image Word List")

public:
    /// The words among the pictures, in their order.
    std::vector<Ptr<DTOImageWord>> getImageWordList() const {
        std::vector<Ptr<DTOImageWord>> words;
        if (auto list = getImageList())
            for (const auto& item : list->getItems())
                if (auto word = kiv::util::cast<DTOImageWord>(item)) words.push_back(word);
        return words;
    }
};

} // namespace pagemoor
