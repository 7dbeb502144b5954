/*
 * Declares the "Refresh Page" action, which adds no fields to those of `DTOAction`.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionRefreshPage : public DTOAction {
    RECORD(DTOActionRefreshPage, DTOAction, "Refresh Page")
};

} // namespace pagemoor
