#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Opens the downloaded title that the action is named after.
class DTOActionOpenBook : public DTOAction {
    RECORD(DTOActionOpenBook, DTOAction, "Action Open Book")
};

} // namespace pagemoor
