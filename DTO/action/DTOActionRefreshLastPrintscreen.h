#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets the page show the picture that was taken last.
class DTOActionRefreshLastPrintscreen : public DTOAction {
    RECORD(DTOActionRefreshLastPrintscreen, DTOAction, "Action Refresh Last Printscreen")
};

} // namespace pagemoor
