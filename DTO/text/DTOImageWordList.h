#pragma once

#include "DTO/widget/DTOItemGroup.h"

namespace pagemoor {

class DTOImageWordList : public DTOItemGroup {
    RECORD(DTOImageWordList, DTOItemGroup, "Image Word List")

public:
    void createDTOSpriteAnchorPoint() override {}
};

} // namespace pagemoor
