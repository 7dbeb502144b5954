#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionOpenPopup : public DTOAction {
    RECORD(DTOActionOpenPopup, DTOAction, "Open Popup")
};

} // namespace pagemoor
