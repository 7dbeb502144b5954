#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

class DTOPositionIndicator : public DTOPageItemContainer {
    RECORD(DTOPositionIndicator, DTOPageItemContainer, "Position Indicator")
    FIELD(std::string, FilledImage, "Filled Image")
    FIELD(std::string, UnfilledImage, "Unfilled Image")
};

} // namespace pagemoor
