#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

/// The pictures that take part in a narration.
class DTOImageWordList : public DTOItemGroup {
    RECORD(DTOImageWordList, DTOItemGroup, "Image Word List")

public:
    void createDTOSpriteAnchorPoint() override {}
};

} // namespace pagemoor
