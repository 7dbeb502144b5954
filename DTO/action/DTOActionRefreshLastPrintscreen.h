#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Updates an item that shows the latest screenshot.
class DTOActionRefreshLastPrintscreen : public DTOAction {
    RECORD(DTOActionRefreshLastPrintscreen, DTOAction, "Action Refresh Last Printscreen")
};

} // namespace pagemoor
