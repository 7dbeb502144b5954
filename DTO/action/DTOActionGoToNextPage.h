/*
 * Opens the next page, so it has no minimum duration.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionGoToNextPage : public DTOAction {
    RECORD(DTOActionGoToNextPage, DTOAction, "Go to Next Page")
};

} // namespace pagemoor
