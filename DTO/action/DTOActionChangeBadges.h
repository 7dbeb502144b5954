#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionChangeBadges : public DTOAction {
    RECORD(DTOActionChangeBadges, DTOAction, "Action Change Badges")
    FIELD(int, ChangeAmount, "Change Amount")
};

} // namespace pagemoor
