#pragma once

#include "DTO/item/DTOShape.h"

namespace pagemoor {

class DTOCalculatedShape : public DTOShape {
    RECORD(DTOCalculatedShape, DTOShape, "Calculated Shape")
};

} // namespace pagemoor
