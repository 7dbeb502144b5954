/*
 * Opens the previous page, so it has no minimum duration.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionGoToPreviousPage : public DTOAction {
    RECORD(DTOActionGoToPreviousPage, DTOAction, "Go to Previous Page")
};

} // namespace pagemoor
