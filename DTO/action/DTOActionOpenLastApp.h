#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionOpenLastApp : public DTOAction {
    RECORD(DTOActionOpenLastApp, DTOAction, "Open Last App")
};

} // namespace pagemoor
