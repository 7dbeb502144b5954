#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionResetOwnedBadges : public DTOAction {
    RECORD(DTOActionResetOwnedBadges, DTOAction, "Reset Owned Badges")
};

} // namespace pagemoor
