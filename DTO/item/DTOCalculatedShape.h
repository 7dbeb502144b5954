#pragma once

#include "DTO/item/DTOShape.h"

namespace pagemoor {

/// The outline of the item's picture, which lies in its edges.
class DTOCalculatedShape : public DTOShape {
    RECORD(DTOCalculatedShape, DTOShape, "Calculated Shape")
};

} // namespace pagemoor
