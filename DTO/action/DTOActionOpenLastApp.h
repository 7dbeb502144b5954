#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Goes back to the book that was open before.
class DTOActionOpenLastApp : public DTOAction {
    RECORD(DTOActionOpenLastApp, DTOAction, "Open Last App")
};

} // namespace pagemoor
