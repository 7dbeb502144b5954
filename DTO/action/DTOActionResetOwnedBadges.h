#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Takes back all badges of the open book.
class DTOActionResetOwnedBadges : public DTOAction {
    RECORD(DTOActionResetOwnedBadges, DTOAction, "Reset Owned Badges")
};

} // namespace pagemoor
