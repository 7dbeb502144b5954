#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A row of dots, one for each item of a scroll container. The dot of the item in the middle is filled.
class DTOPositionIndicator : public DTOPageItemContainer {
    RECORD(DTOPositionIndicator, DTOPageItemContainer, "Position Indicator")
    FIELD(std::string, FilledImage, "Filled Image")
    FIELD(std::string, UnfilledImage, "Unfilled Image")
};

} // namespace pagemoor
