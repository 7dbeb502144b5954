#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionChangeBadges : public DTOAction {
    RECORD(DTOActionChangeBadges, DTOAction, "Action Change Badges")
    FIELD(int, ChangeAmount, "Change Amount")
};

} // namespace pagemoor
