#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

/// The images of a text. Each of them replaces an "[img]" in the text.
class DTOImageWordList : public DTOItemGroup {
    RECORD(DTOImageWordList, DTOItemGroup, "Image Word List")

public:
    void createDTOSpriteAnchorPoint() override {}
};

} // namespace pagemoor
