#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Shows which of several pages is the current one.
class DTOPositionIndicator : public DTOPageItemContainer {
    RECORD(DTOPositionIndicator, DTOPageItemContainer, "Position Indicator")
    FIELD(std::string, FilledImage, "Filled Image")
    FIELD(std::string, UnfilledImage, "Unfilled Image")
};

} // namespace pagemoor
