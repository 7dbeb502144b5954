/*
 * Closes a "PMPopup" and adds no keys to those of DTOAction.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionClosePMPopup : public DTOAction {
    RECORD(DTOActionClosePMPopup, DTOAction, "Close PMPopup")
};

} // namespace pagemoor
