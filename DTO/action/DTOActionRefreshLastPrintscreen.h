#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionRefreshLastPrintscreen : public DTOAction {
    RECORD(DTOActionRefreshLastPrintscreen, DTOAction, "Action Refresh Last Printscreen")
};

} // namespace pagemoor
