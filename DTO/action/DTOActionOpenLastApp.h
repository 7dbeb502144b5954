#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Opens the book that was last sent to this device for a preview.
class DTOActionOpenLastApp : public DTOAction {
    RECORD(DTOActionOpenLastApp, DTOAction, "Open Last App")
};

} // namespace pagemoor
